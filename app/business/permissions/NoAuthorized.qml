import QtQuick
import QtQuick.Layouts
import Quorvan.Account
import Quorvan.Business
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation

// What a staff device sees while there is nothing that it may open.
Rectangle {
    id: root

    color: Theme.paper // in the dark theme, too
    focus: true
    Keys.onBackPressed: {} // there is no way back
    Keys.onEscapePressed: {}

    CustomAppBar {
        id: bar
        width: root.width
        showsBackBox: PanelNavigationProvider.canGoBack // it closes the page in the other pane
        leading: BrandRow {}
        actions: [AccountButton {}, LogoutButton {}]
    }

    ColumnLayout {
        anchors { top: bar.bottom; bottom: foot.top; horizontalCenter: parent.horizontalCenter; margins: Theme.Far }
        width: Math.min(root.width - 2 * Theme.Far, 420)
        spacing: Theme.Far

        Item { Layout.fillHeight: true }
        Picture {
            Layout.alignment: Qt.AlignHCenter
            Layout.preferredWidth: 240
            Layout.preferredHeight: 200
            image: "assets/svg/noauthorized.svg"
            cover: false
        }
        Regular {
            Layout.fillWidth: true
            text: qsTr("notauthorized")
            color: Theme.primaryColor
            size: Theme.Title
            fontWeight: Font.DemiBold
        }
        Item { Layout.fillHeight: true }
    }

    FootBar {
        id: foot
        anchors.bottom: parent.bottom
        width: root.width
        columnWidth: 420

        MyButton { Layout.fillWidth: true; text: qsTr("back"); onClicked: Qt.exit(0) }
    }
}
