package the.game;

import android.content.Intent;
import android.os.Bundle;
import org.apache.cordova.CordovaActivity;

/** The game's window. There is one: it gets the links that are tapped elsewhere. */
public class MainActivity extends CordovaActivity {
    @Override
    public void onCreate(Bundle savedInstanceState) {
        // An app that Android had ended, or that is opened from the list of recent ones, gets once more what opened it
        // before. Nobody has tapped that link or message now.
        if (savedInstanceState != null || wasSentWith(Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY)) {
            setIntent(new Intent());
        }
        super.onCreate(savedInstanceState);
        if (isMisplaced()) {
            moveOn();
        } else {
            loadUrl(launchUrl);
        }
    }

    /**
     * Mail apps open a link as a document that stands apart, other apps within themselves. And over a store's sheet,
     * Android opens a second window for a link, at times for the game's icon too.
     */
    private boolean isMisplaced() {
        // What clears away all that lies over the game, such as a message, is welcome where it is.
        boolean clearsTheWay = wasSentWith(Intent.FLAG_ACTIVITY_CLEAR_TOP);
        boolean standsApart = isLink() && wasSentWith(Intent.FLAG_ACTIVITY_NEW_DOCUMENT | Intent.FLAG_ACTIVITY_MULTIPLE_TASK);
        return standsApart || (!isTaskRoot() && !clearsTheWay);
    }

    /** A link goes to the window that runs, or opens one in its right place. */
    private void moveOn() {
        // Before the link leaves: Android would hand it to this one.
        finish();
        if (isLink()) {
            startActivity(getIntent().setFlags(Intent.FLAG_ACTIVITY_NEW_TASK | Intent.FLAG_ACTIVITY_CLEAR_TOP));
        }
    }

    private boolean isLink() {
        return getIntent().getData() != null;
    }

    private boolean wasSentWith(int anyOfFlags) {
        return (getIntent().getFlags() & anyOfFlags) != 0;
    }
}
