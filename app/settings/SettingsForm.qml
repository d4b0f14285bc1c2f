import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Server

// The page of a form over settings from the server. Its fields and its button are there only once those have come.
FocusScope {
    id: root

    required property ListLoader list
    required property bool isEmpty
    property alias title: appBar.title
    property alias saveText: button.text
    default property alias content: form.data
    signal save

    data: [
        Rectangle { anchors.fill: root; color: Theme.page },
        CustomAppBar { id: appBar; width: root.width; leading: CustomBackButton {} },
        ListStates { anchors.fill: view; list: root.list; isEmpty: root.isEmpty; emptyText: qsTr("nosettings") },
        Flickable {
            id: view
            anchors { top: appBar.bottom; bottom: bar.top; left: root.left; right: root.right }
            visible: !root.isEmpty
            contentHeight: form.height + 2 * form.y
            boundsBehavior: Flickable.StopAtBounds
            clip: true
            T.ScrollBar.vertical: Scrollbar {}

            Form {
                id: form
                x: (view.width - width) / 2
                y: Theme.Close
                width: button.width
                spacing: Theme.Close
                onSubmitted: root.save()
            }
        },
        FootBar {
            id: bar
            anchors.bottom: root.bottom
            width: root.width
            shown: !root.isEmpty

            MyButton { id: button; Layout.fillWidth: true; onClicked: root.save() }
        }
    ]
}
