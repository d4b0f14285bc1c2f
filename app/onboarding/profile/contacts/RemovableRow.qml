import QtQuick
import QtQuick.Layouts
import Quorvan.Core
import Quorvan.Onboarding

// The field for one of several TextRows, with its bin.
Item {
    id: root

    default property alias field: place.data
    required property int index
    required property string display
    property bool isRemovable: true
    readonly property Item input: place.children[0]
    signal removed

    Layout.fillWidth: true
    implicitHeight: place.implicitHeight

    RowLayout { id: place; width: root.width - (bin.visible ? bin.width + Theme.Close : 0) }
    Deletewidget {
        id: bin
        anchors.right: parent.right
        visible: root.isRemovable
        onClicked: root.removed()
    }
}
