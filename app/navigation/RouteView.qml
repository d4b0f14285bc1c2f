import QtQuick
import Quorvan.Navigation

// The pages that fill the whole window; the newest is seen.
FocusScope {
    Repeater {
        model: RootNavigator.livePages

        PageView {
            anchors.fill: parent
            visible: page === RootNavigator.current
            focus: visible
            Keys.onPressed: event => { if (page.layer === PanelPage.Covering) BackStep.take(event, page) }
        }
    }
}
