import QtQuick
import QtQuick.Layouts
import Quorvan.Business
import Quorvan.Components
import Quorvan.Core
import Quorvan.Onboarding

// The business that the profile is about, as it was registered.
ProfileColumn {
    BusinessBasicsState { id: basics; business: Business.selectedBusiness }
    Avatar {
        Layout.alignment: Qt.AlignHCenter
        Layout.topMargin: Theme.Near
        size: 96
        name: basics.business.bussinessName
        image: basics.business.bussinessLogo
    }
    Semibold { Layout.fillWidth: true; Layout.bottomMargin: Theme.Near; text: basics.business.bussinessName; size: Theme.Heading }
    Fact { iconName: "location_on"; label: qsTr("sadd"); value: basics.business.address1 }
    Fact { iconName: "call"; label: qsTr("mobno"); value: basics.phone }
    Fact { iconName: "mail"; label: qsTr("Email"); value: basics.email }

    component Fact: RowLayout {
        property alias iconName: icon.name
        property alias label: label.text
        property alias value: value.text

        visible: value.text !== ""
        spacing: Theme.Near

        Icon { id: icon; color: Theme.accent }
        ColumnLayout {
            spacing: 0

            Regular { id: label; Layout.fillWidth: true; size: Theme.Small; color: Theme.muted; start: true }
            Regular { id: value; Layout.fillWidth: true; start: true }
        }
    }
}
