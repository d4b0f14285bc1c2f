import Quorvan.Components
import Quorvan.Core
import Quorvan.Settings

// Light, dark, or as the system has it. A choice closes the sheet.
SheetFrame {
    id: root

    readonly property int selectedTheme: Theme.choice()

    function applyTheme(choice) {
        Theme.choose(choice)
        ThisPage.close()
    }

    title: qsTr("choosetheme")

    RadioRow { text: qsTr("default"); isChosen: root.selectedTheme === Theme.FollowSystem; onClicked: root.applyTheme(Theme.FollowSystem) }
    RadioRow { text: qsTr("light"); isChosen: root.selectedTheme === Theme.Light; onClicked: root.applyTheme(Theme.Light) }
    RadioRow { text: qsTr("dark"); isChosen: root.selectedTheme === Theme.Dark; onClicked: root.applyTheme(Theme.Dark) }
}
