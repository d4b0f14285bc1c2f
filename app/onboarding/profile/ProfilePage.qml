import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Onboarding

// A page that opens over the wizard: a bar in the accent colour with the way back, and a form under it.
FocusScope {
    id: root

    default property alias content: column.content
    property string title: qsTr("appname")

    Rectangle { anchors.fill: parent; color: Theme.page }
    CustomAppBar {
        id: bar
        width: root.width
        visible: !isEmbedded
        color: Theme.primaryColor
        title: root.title
        title_color: Theme.textOn(color)
        title_center: true
        showsBackBox: false
        backbuttonshowintablet: true
        leading: IconButton {
            iconName: "arrow_back"
            iconColor: bar.title_color
            text: qsTr("back")
            onClicked: BackStep.go(ThisPage.page)
        }
    }
    ProfileColumn {
        id: column
        anchors { fill: parent; topMargin: bar.visible ? bar.height : 0 }
    }
}
