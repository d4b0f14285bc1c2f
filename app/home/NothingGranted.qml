import QtQuick
import QtQuick.Layouts
import Quorvan.Business
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs

// Of a business in which this device has no rights.
ColumnLayout {
    spacing: Theme.Apart

    Icon {
        Layout.alignment: Qt.AlignHCenter
        name: "lock"
        size: 64
        color: Theme.divider
    }
    Regular {
        Layout.fillWidth: true
        text: Texts.fill(qsTr("norightsinbusiness"), {business: Business.selectedBusiness.bussinessName})
    }
    MyButton {
        Layout.fillWidth: true
        visible: Business.hasOthers
        focus: visible
        text: qsTr("chooseanother")
        onClicked: Dialogs.showAdaptiveSheet("BusinessSwitcher", {}, true, false)
    }
}
