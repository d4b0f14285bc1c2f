import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Signin
import Quorvan.Components
import Quorvan.Core
import Quorvan.Server

// Signs this computer in as one more device of its owner, who reads the code with a signed-in phone.
FocusScope {
    id: root

    readonly property bool sideBySide: width > 800

    Component.onCompleted: LiveChannel.qrSignIn.initializeqrloginSocket()
    Component.onDestruction: LiveChannel.qrSignIn.leave()

    Rectangle {
        anchors.fill: parent
        color: Theme.page
    }

    CustomAppBar {
        id: bar
        width: parent.width
        title: qsTr("linkdevice")
        backbuttonshowintablet: true
        leading: IconButton {
            iconName: "arrow_back"
            iconColor: bar.title_color
            text: qsTr("back")
            onClicked: ThisPage.close()
        }
    }
    Flickable {
        anchors { top: bar.bottom; bottom: parent.bottom; left: parent.left; right: parent.right }
        contentHeight: page.height
        boundsBehavior: Flickable.StopAtBounds
        clip: true
        T.ScrollBar.vertical: Scrollbar {}

        GridLayout {
            id: page
            anchors.horizontalCenter: parent.horizontalCenter
            width: Math.min(parent.width - 40, root.sideBySide ? 1000 : 480)
            columns: root.sideBySide ? 2 : 1
            columnSpacing: 40
            rowSpacing: 30

            QrCodeCard {
                Layout.fillWidth: true
                Layout.preferredWidth: 1
                Layout.alignment: Qt.AlignTop
                codeSize: root.width > 900 ? 260 : root.width > 600 ? 220 : 180
            }
            QrSteps {
                Layout.fillWidth: true
                Layout.preferredWidth: 1
                Layout.alignment: Qt.AlignTop
                Layout.topMargin: root.sideBySide ? 20 : 0
                Layout.bottomMargin: 40
            }
        }
    }
}
