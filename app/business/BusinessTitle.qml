import QtQuick
import QtQuick.Layouts
import Quorvan.Business
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs

// The selected business in a title row, and the way to the others.
SimpleContainer {
    id: root

    property string subtitle: Business.selectedBusiness.address1

    function showChangeBusinessSheet() { Dialogs.showAdaptiveSheet("BusinessSwitcher", {}, true, false) }

    Layout.fillWidth: true
    padding: Theme.Tight
    radius: Theme.ButtonRadius
    focusPolicy: Qt.TabFocus
    text: (Business.selectedBusiness.bussinessName || qsTr("selectbusiness")).toUpperCase()
    onClicked: showChangeBusinessSheet()

    contentItem: RowLayout {
        spacing: Theme.Close

        Avatar {
            visible: Business.selectedBusiness.businessId !== 0 && root.width >= 180 // the name comes first
            size: 38
            color: Theme.userColor(1)
            name: Business.selectedBusiness.bussinessName
            image: Business.selectedBusiness.bussinessLogo
        }
        ColumnLayout {
            spacing: 0

            Semibold { Layout.fillWidth: true; text: root.text; color: Theme.accent; start: true; lines: 1 }
            Regular {
                Layout.fillWidth: true
                visible: text !== ""
                text: root.subtitle
                size: Theme.Tiny
                start: true
                lines: 1
            }
        }
        Icon { name: "keyboard_arrow_down"; size: 30; color: Theme.muted }
    }
}
