import QtQuick
import QtQuick.Layouts
import Quorvan.Core
import Quorvan.Components
import Quorvan.Dialogs
import Quorvan.Scanner

// What every scanner screen shows: the camera's picture with a window to hold a code in, and the other ways to enter
// one. What is put inside lies over the picture.
FocusScope {
    id: root

    property alias aim: opening.aim
    property alias productCodes: scanner.productCodes
    property string hint
    property string readingText // while a picture file is being read
    property string nothingText // when it shows no code
    readonly property alias lacksCamera: scanner.lacksCamera
    property alias takesHandScans: handScans.visible // they count as typed
    default property alias content: content.data
    signal captured(string code)
    signal typed(string code)

    // Before the page is seen, a camera would only hold it up.
    property bool drawn: false
    Connections {
        target: root.Window.window
        enabled: !root.drawn
        function onFrameSwapped() { root.drawn = true }
    }

    PageScans { id: handScans; onScanned: code => root.typed(code) }
    CodeScanner {
        id: scanner
        preview: preview
        // A hidden page neither films nor reads.
        active: root.drawn && root.visible && root.Window.visibility !== Window.Hidden
                && root.Window.visibility !== Window.Minimized
        onCaptured: code => root.captured(code)
        onNothingFound: Messages.replaceSnackBar(root.nothingText)
    }

    Rectangle { anchors.fill: parent; color: Theme.stage }
    LivePicture {
        id: preview
        anchors.fill: parent
        cover: true
        mirrored: scanner.facesUser
    }
    ScanWindow {
        id: opening
        anchors.fill: parent
        visible: !scanner.lacksCamera
    }

    RowLayout {
        id: bar
        anchors { left: parent.left; right: parent.right; top: parent.top; margins: Theme.Close }

        IconButton { iconName: "close"; iconColor: Theme.stageText; text: qsTr("close"); onClicked: ThisPage.close() }
        Item { Layout.fillWidth: true }
        BrandRow { color: Theme.stageText }
        Item { Layout.fillWidth: true }
        IconButton {
            opacity: scanner.hasTorch ? 1 : 0 // keeps its place
            enabled: scanner.hasTorch
            iconName: scanner.torchOn ? "flash_on" : "flash_off"
            iconColor: Theme.stageText
            text: qsTr("torch")
            onClicked: scanner.toggleTorch()
        }
    }
    TypedCode {
        anchors.horizontalCenter: parent.horizontalCenter
        y: Math.min((parent.height - height) / 2, parent.height - height - 250) // clear of what lies below
        width: Math.min(320, parent.width - 2 * Theme.Far)
        visible: scanner.lacksCamera
        onTyped: code => root.typed(code)
    }
    Item {
        id: content
        anchors { left: parent.left; right: parent.right; top: bar.bottom; bottom: parent.bottom }
    }
    ColumnLayout {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 60 }
        width: parent.width - 2 * Theme.Far
        spacing: 20

        Regular { Layout.fillWidth: true; text: root.hint; color: ScannerLook.hint }
        MyButton {
            Layout.alignment: Qt.AlignHCenter
            enabled: !scanner.pickingImage
            text: scanner.pickingImage ? qsTr("scanningimage") : qsTr("uploadfromgallery")
            focusPolicy: Qt.TabFocus // a click leaves the keyboard, and a hand scanner, where it was
            iconName: "image"
            isiconfirst: true
            textsize: Theme.Body
            onClicked: scanner.pickFromGallery()
        }
    }

    Rectangle {
        anchors.fill: parent
        visible: scanner.pickingImage
        color: ScannerLook.panel

        MouseArea { anchors.fill: parent; hoverEnabled: true }
        Column {
            anchors.centerIn: parent
            spacing: Theme.Apart

            Rectangle {
                anchors.horizontalCenter: parent.horizontalCenter
                width: 50
                height: 50
                radius: 6
                color: Theme.raised

                PelloraMark { anchors.centerIn: parent; size: 40 }
            }
            Regular { text: root.readingText; color: Theme.stageText }
        }
    }
}
