import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation

// Stands behind the name of a page that is still to be built.
Rectangle {
    id: root

    readonly property PanelPage page: PanelPageScope.page
    readonly property bool isLast: RootNavigator.current === page && RootNavigator.livePages.rowCount() === 1

    color: Theme.page

    ColumnLayout {
        anchors.centerIn: parent
        width: Math.min(parent.width - 2 * Theme.Apart, 320)
        spacing: Theme.Apart

        Icon {
            Layout.alignment: Qt.AlignHCenter
            name: "construction"
            size: 40
            color: Theme.muted
        }
        Semibold {
            Layout.fillWidth: true
            text: root.page?.name ?? ""
            size: Theme.Heading
        }
        Regular {
            Layout.fillWidth: true
            text: qsTr("stilltobebuilt")
            color: Theme.muted
        }
        MyButton {
            Layout.fillWidth: true
            visible: !root.isLast
            text: qsTr("back")
            onClicked: RootNavigator.current === root.page ? RootNavigator.pop() : PanelNavigationProvider.back()
        }
    }
}
