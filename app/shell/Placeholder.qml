import QtQuick
import QtQuick.Layouts
import Quorvan.Account
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation

// Stands behind the name of a page that is still to be built.
Rectangle {
    id: root

    // What the pages to come are given.
    property bool isRoot
    property bool showLogout
    property int pageType
    property int initialTab
    property int businessId
    property int stockId
    property string orderId
    property bool fromCreate
    property bool autoPrint
    property string paymentMode
    property string amountDue
    property var party
    property var business
    property int pageName

    readonly property PanelPage page: PanelPageScope.page
    readonly property EmbeddedPage embedded: parent as EmbeddedPage

    implicitHeight: 280 // as a sheet
    color: Theme.page

    LogoutButton {
        anchors { top: parent.top; right: parent.right; margins: Theme.Close }
        // A sheet has its cross here, and under a page that fills the window nobody may be signed in.
        visible: !root.embedded && root.page !== null && RootNavigator.current !== root.page
    }
    ColumnLayout {
        anchors.centerIn: parent
        width: Math.min(parent.width - 2 * Theme.Apart, 320)
        spacing: Theme.Apart

        Icon {
            Layout.alignment: Qt.AlignHCenter
            name: "construction"
            size: 40
            color: Theme.muted
        }
        Semibold {
            Layout.fillWidth: true
            text: root.embedded?.name ?? root.page?.name ?? ""
            size: Theme.Heading
        }
        Regular {
            Layout.fillWidth: true
            text: qsTr("stilltobebuilt")
            color: Theme.muted
        }
        MyButton {
            Layout.fillWidth: true
            visible: !root.embedded && (root.page?.pushed ?? false)
            text: qsTr("back")
            onClicked: BackStep.go(root.page)
        }
    }
}
