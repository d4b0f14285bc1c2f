import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs
import Quorvan.Navigation
import Quorvan.Settings

// What is set for this device: its language, its theme and its storage.
ColumnPage {
    title: qsTr("settings")
    margin: Theme.Close
    spacing: Theme.Tight

    DotedDivider { Layout.fillWidth: true; leftPadding: Theme.Close; rightPadding: Theme.Close }
    AppHorizontalAnimation {
        id: slide
        Layout.fillWidth: true
        implicitHeight: language.implicitHeight
        position: 1

        SettingsWidget {
            id: language
            width: slide.width
            text: qsTr("applanguage")
            subtitle: qsTr("devicelanguage")
            iconName: "language"
            onClicked: Dialogs.childbottomsheet("LanguageScreen")
        }
    }
    DotedDivider { Layout.fillWidth: true; leftPadding: Theme.Close; rightPadding: Theme.Close }
    SettingsWidget {
        Layout.fillWidth: true
        text: qsTr("theme")
        subtitle: qsTr("switch")
        iconName: "palette"
        onClicked: Dialogs.childbottomsheet("ThemeScreen")
    }
    DotedDivider { Layout.fillWidth: true; leftPadding: Theme.Close; rightPadding: Theme.Close }
    SettingsWidget {
        Layout.fillWidth: true
        text: qsTr("storage")
        subtitle: qsTr("storagesub")
        iconName: "storage"
        onClicked: PanelNavigationProvider.push("ManageStorageScreen")
    }
}
