import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation

// The title of a part of the dashboard.
Item {
    id: root

    property alias text: title.text
    property bool leadsToBills: false // a narrow window shows only the first few

    implicitHeight: 52

    Semibold {
        id: title
        anchors { left: parent.left; leftMargin: Theme.Apart; bottom: parent.bottom }
        height: 36
        size: Theme.Title
        Accessible.role: Accessible.Heading
    }
    SimpleContainer {
        id: link
        anchors { right: parent.right; rightMargin: Theme.Close; verticalCenter: title.verticalCenter }
        visible: root.leadsToBills && Responsive.isMobile
        padding: Theme.Close
        radius: Theme.FieldRadius
        text: qsTr("seeall")
        contentItem: Regular { text: link.text; color: Theme.accent; font.underline: true }
        onClicked: PanelNavigationProvider.push("AllInvoicesScreen")
    }
}
