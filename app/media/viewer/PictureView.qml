pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs
import Quorvan.Media
import Quorvan.Navigation

// Pictures and videos, large: only to be looked at, or gathered, edited and sent. It gives no answer.
FocusScope {
    id: root

    property var mediaItems: [] // where there are any, the next two don't count
    property var imageFiles: []
    property var imageUrls: []
    property bool isViewOnly: false
    property var actions: [] // Components, for the title row while media are gathered
    property alias mediaSource: viewer.mediaSource
    property alias default_close: viewer.default_close

    readonly property bool isFramed: Sheet.sheet !== null && !Responsive.isMobile // within the sheet's round corners
    readonly property bool isBlack: viewer.count === 0 && !isFramed
    readonly property bool isBusy: saver.saving || mediaSender.sending

    implicitHeight: Responsive.isMobile ? Window.height : Window.height * 0.9
    Component.onCompleted: viewer.resolveItems(mediaItems, imageFiles, imageUrls)
    Keys.onPressed: event => {
        const endsDrawing = editor.isDrawing && event.key === Qt.Key_Escape
        if (endsDrawing) editor.toggleDrawMode()
        event.accepted = isBusy || endsDrawing
    }

    PictureViewState { id: viewer }
    PictureEditor {
        id: editor
        entry: root.isViewOnly ? null : viewer.current
        drawColor: MediaLook.firstPen
        onTextInputWanted: label => textInput.edit(entry.edits, label)
    }
    MediaSaver { id: saver }
    MediaSender { id: mediaSender }
    CustomAppBar {
        id: bar
        width: parent.width
        enabled: !root.isBusy
        opacity: textInput.visible ? 0 : 1 // its controls lie in the same places
        color: root.isFramed ? "transparent" : root.isBlack ? MediaLook.ground : Theme.page
        title: viewer.count > 1 ? `${viewer.currentIndex + 1} / ${viewer.count}`
             : viewer.count === 0 ? "" : root.isViewOnly ? qsTr("viewerimage") : qsTr("viewersend")
        title_color: Theme.text
        title_center: true
        backbuttonshowintablet: true
        showsBackBox: false
        leading: CustomBackButton { showOnDesktop: true; color: root.isBlack ? MediaLook.ink : Theme.accent }
        actions: RowLayout {
            Layout.fillWidth: false

            IconButton { visible: root.isViewOnly && viewer.count > 0; iconName: "share"; text: qsTr("share"); onClicked: saver.shareCurrent(viewer.current) }
            IconButton { visible: root.isViewOnly && viewer.count > 0; iconName: "file_download"; text: qsTr("savetogallery"); onClicked: { DoubleClick.dropRest(); saver.downloadCurrent(viewer.current) } }
            EditActions { visible: !root.isViewOnly; editor: editor }
            Repeater {
                model: root.isViewOnly || editor.isDrawing ? [] : root.actions

                Loader {
                    required property Component modelData
                    sourceComponent: modelData
                }
            }
            Item { visible: root.isFramed; implicitWidth: Theme.Far } // the sheet's cross lies here
        }
    }
    MediaPager {
        id: pager
        anchors { fill: parent; margins: root.isFramed ? Theme.Near : 0; topMargin: bar.height }
        focus: true
        enabled: !root.isBusy
        viewer: viewer
        editor: editor
        coveredBelow: review.visible ? review.height : 0

        Regular { anchors.centerIn: parent; visible: viewer.count === 0; text: qsTr("nomediaavailable"); color: MediaLook.ink }
    }
    BusyVeil {
        anchors.fill: pager
        visible: mediaSender.compressing || saver.saving
        text: mediaSender.compressing ? qsTr("compressing") : qsTr("savingmedia")
    }
    ReviewBar {
        id: review
        anchors { bottom: pager.bottom; left: pager.left; right: pager.right }
        visible: !root.isViewOnly && viewer.count > 0 && !editor.isDrawing
        enabled: !root.isBusy
        opacity: bar.opacity
        viewer: viewer
        onSendClicked: mediaSender.onSendOrPost(viewer)
    }
    DrawToolbar {
        anchors { bottom: pager.bottom; left: pager.left; right: pager.right }
        visible: editor.isDrawing
        editor: editor
        onVisibleChanged: pager.forceActiveFocus() // not a caption that can't be seen
    }
    TextInputOverlay { id: textInput; owner: root }
}
