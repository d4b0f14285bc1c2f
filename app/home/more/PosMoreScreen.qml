pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Templates as T
import Quorvan.Account
import Quorvan.Components
import Quorvan.Core
import Quorvan.Home

// All that this device may do beside the quick actions, and the logout.
FocusScope {
    OfferedEntries { id: offered }

    Rectangle { anchors.fill: parent; color: Theme.page }
    CustomAppBar { id: bar; width: parent.width; title: qsTr("more"); leading: CustomBackButton {} }
    Flickable {
        anchors { fill: parent; topMargin: bar.height }
        contentHeight: menu.height + Theme.Apart
        boundsBehavior: Flickable.StopAtBounds
        clip: true
        T.ScrollBar.vertical: Scrollbar {}

        Column {
            id: menu
            x: Theme.Close
            width: parent.width - 2 * x

            Repeater {
                model: offered.sections

                Column {
                    id: section
                    required property int index
                    required property var modelData
                    width: menu.width

                    Semibold {
                        x: Theme.Close
                        height: 40
                        text: qsTr(section.modelData.title)
                        color: Theme.darkMode ? Theme.text : Theme.accent
                        Accessible.role: Accessible.Heading
                    }
                    Repeater {
                        model: section.modelData.entries

                        SettingsWidget {
                            id: row
                            required property int index
                            required property var modelData
                            width: menu.width
                            focus: section.index === 0 && index === 0
                            text: qsTr(modelData.label)
                            iconName: modelData.icon
                            onClicked: offered.open(modelData)

                            DotedDivider { visible: row.index > 0; width: row.width; height: 1; leftPadding: 60; rightPadding: Theme.Close; color: Theme.divider }
                        }
                    }
                }
            }
            DotedDivider { width: menu.width; leftPadding: 0; color: Theme.divider }
            SettingsWidget { width: menu.width; text: qsTr("logout"); iconName: "logout"; imageheight: 20; onClicked: AuthProvider.signOut() }
        }
    }
}
