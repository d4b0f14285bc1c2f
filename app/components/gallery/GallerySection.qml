import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// A titled group of the gallery; its content flows into as many columns as fit.
ColumnLayout {
    id: root

    property string title
    default property alias content: flow.data

    spacing: Theme.Near

    Semibold { text: root.title; size: Theme.Heading; start: true }
    Rectangle { Layout.fillWidth: true; implicitHeight: 1; color: Theme.divider }
    Flow {
        id: flow
        Layout.fillWidth: true
        spacing: Theme.Apart
    }
}
