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
}
