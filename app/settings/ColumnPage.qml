import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Settings

// A page that is a title over a column.
FocusScope {
    id: root

    property alias title: bar.title
    property alias spacing: column.spacing
    property alias margin: column.margin
    default property alias content: column.content

    data: [
        Rectangle { anchors.fill: root; color: Theme.page },
        CustomAppBar {
            id: bar
            width: root.width
            backbuttonshowintablet: PanelPageScope.pushed
            leading: CustomBackButton { showOnDesktop: true }
        },
        ScrolledColumn { id: column; anchors { fill: root; topMargin: bar.height } }
    ]
}
