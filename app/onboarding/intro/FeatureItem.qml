import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// One thing that a registered business can do.
RowLayout {
    property alias icon: picture.image
    property alias title: title.text
    property alias subtitle: subtitle.text

    spacing: Theme.Apart

    Rectangle {
        implicitWidth: 56
        implicitHeight: 56
        radius: Theme.BoxRadius
        color: Theme.raised
        border.color: Qt.alpha(Theme.divider, 0.5)

        Picture { id: picture; anchors.centerIn: parent; width: 32; height: 32; tint: Theme.text; fallbackIcon: "" }
    }
    ColumnLayout {
        spacing: 2

        Regular { id: title; Layout.fillWidth: true; size: Theme.Heading; fontWeight: Font.Bold; start: true }
        Regular { id: subtitle; Layout.fillWidth: true; size: Theme.Title; start: true }
    }
}
