import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation

// One web page under a title.
FocusScope {
    id: root

    required property string url
    property string title

    WebViewPageState { id: web; url: root.url }
    // Once the page is on screen: the first web view takes its time.
    Timer { interval: 50; running: true; onTriggered: web.showIn(place) }
    // A web page keeps all keys for itself.
    Shortcut {
        sequences: ["Escape", "Back", "Alt+Left"]
        enabled: place.activeFocus
        autoRepeat: false
        onActivated: BackStep.go(root.ThisPage.page)
    }

    Rectangle { anchors.fill: parent; color: Theme.page }
    CustomAppBar {
        id: bar
        width: parent.width
        title: root.title
        title_center: true
        backbuttonshowintablet: true
        leading: CustomBackButton { showOnDesktop: true }
        actions: BrowserMenu { onChosen: web.openInBrowser() }
    }
    Item {
        anchors { fill: parent; topMargin: bar.height }

        FocusScope {
            id: place
            anchors.fill: parent
            visible: web.status === WebViewPageState.Loading || web.status === WebViewPageState.Loaded
            opacity: web.status === WebViewPageState.Loaded || web.progress > 0.5 ? 1 : 0 // white while it is empty
            focus: visible
        }
        Loading { anchors.centerIn: parent; size: 40; visible: web.status === WebViewPageState.Loading && !place.opacity }
        Rectangle { visible: web.progress < 1 && place.visible; width: parent.width * web.progress; height: 3; color: Theme.accent }
        LoadFailed {
            anchors.centerIn: parent
            width: parent.width - 2 * Theme.Far
            visible: web.status === WebViewPageState.Failed
            reason: root.url
            onRetried: web.showIn(place)
        }
        ColumnLayout {
            anchors.centerIn: parent
            width: parent.width - 2 * Theme.Far
            visible: web.status === WebViewPageState.WithoutView
            spacing: Theme.Near

            Icon { Layout.alignment: Qt.AlignHCenter; name: "public"; size: 40; color: Theme.muted }
            Regular { Layout.fillWidth: true; text: root.url; wrapMode: Text.Wrap }
            MyButton {
                Layout.alignment: Qt.AlignHCenter
                focus: visible
                text: qsTr("openinbrowser")
                textsize: Theme.Body
                onClicked: web.openInBrowser()
            }
        }
    }
}
