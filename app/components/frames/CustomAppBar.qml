import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation

// The title row of a page: what leads it, the title, and the actions.
Rectangle {
    id: root

    property string title
    property color title_color: Theme.accent
    property bool title_center: false
    property bool backbuttonshowintablet: false // `leading` shows in wide windows, too
    property bool showsBackBox: true // of a root in a wide window
    property alias leading: leading.data
    property alias custom_title: custom.data
    property bool showsCustomTitle: custom.children.length > 0 // in place of the title
    property alias actions: actions.data

    // The page that it is a part of has the way back.
    readonly property bool isEmbedded: {
        for (let item = parent; item; item = item.parent) if (item instanceof EmbeddedPage) return true
        return false
    }

    // How much more lies after the title than before it.
    readonly property real imbalance: {
        const before = [leading, backBox].reduce((sum, item) => sum + (item.visible && item.implicitWidth ? item.implicitWidth + row.spacing : 0), 0)
        return actions.implicitWidth + row.spacing - before
    }

    implicitHeight: banner.height + 56
    color: Theme.page
    // Once it has closed the last page it goes itself, and must not keep the keyboard.
    onShowsBackBoxChanged: if (!showsBackBox && backBox.activeFocus) backBox.nextItemInFocusChain().forceActiveFocus()

    Loader {
        id: banner
        width: parent.width
        height: VoiceNote.isPlaying ? 56 : 0
        source: VoiceNote.isPlaying ? "AudioPlayerBanner.qml" : ""
    }
    RowLayout {
        id: row
        anchors.fill: parent
        anchors.topMargin: banner.height
        anchors.leftMargin: Theme.Apart
        anchors.rightMargin: Theme.Apart
        spacing: Theme.Close

        RowLayout {
            id: leading
            Layout.fillWidth: false
            visible: !root.isEmbedded && (Responsive.isMobile || root.backbuttonshowintablet)
        }
        BackBox {
            id: backBox

            // In a window too narrow for two panes, no other arrow is in sight.
            readonly property bool coversWindow: root.width >= Responsive.width && PanelPageScope.page?.layer !== PanelPage.Base
            readonly property bool isLed: leading.visible && leading.implicitWidth > 0

            visible: root.showsBackBox && !root.isEmbedded && !Responsive.isMobile
                && (!PanelPageScope.pushed || coversWindow && !isLed)
        }
        RowLayout {
            id: custom
            visible: root.showsCustomTitle
            Layout.fillWidth: true
        }
        Regular {
            Layout.fillWidth: true
            Layout.leftMargin: (leading.visible && leading.implicitWidth === 0 ? -row.spacing : 0) // which stays
                + (root.title_center ? Math.max(0, root.imbalance) : 0)
            Layout.rightMargin: root.title_center ? Math.max(0, -root.imbalance) : 0
            visible: !custom.visible
            text: root.title
            color: root.title_color
            size: Theme.Body
            fontWeight: 600
            lines: 2 // beside another pane there is little room
            wrapMode: Text.Wrap
            start: !root.title_center
            Accessible.role: Accessible.Heading
        }
        RowLayout {
            id: actions
            spacing: Theme.Close
        }
    }
}
