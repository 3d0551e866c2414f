import Cordova
import UIKit

/// Whatever link starts the app is announced to its plug-ins. They listen once the first view has loaded.
class SceneDelegate: CDVSceneDelegate {
    override func scene(_ scene: UIScene, willConnectTo session: UISceneSession, options connectionOptions: UIScene.ConnectionOptions) {
        // Whether or not the shell calls it optional, this compiles.
        let window: UIWindow? = self.window
        window?.rootViewController?.loadViewIfNeeded()
        super.scene(scene, willConnectTo: session, options: connectionOptions)
        for activity in connectionOptions.userActivities {
            self.scene(scene, continue: activity)
        }
    }

    /// A link to a web page reaches the page as the game's own do, also where a network blocks the attribution service.
    override func scene(_ scene: UIScene, continue userActivity: NSUserActivity) {
        super.scene(scene, continue: userActivity)
        guard let link = userActivity.webpageURL else { return }
        NotificationCenter.default.post(name: .CDVPluginHandleOpenURL, object: link, userInfo: [:])
    }
}
