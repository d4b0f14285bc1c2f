import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// A framed row: a picture, what it stands for, and a box to tick.
Rectangle {
    property alias image: picture.image
    property alias title: label.text
    property alias checkbox: end.data

    implicitHeight: Theme.FieldHeight
    radius: Theme.ButtonRadius
    color: "transparent"
    border.color: Theme.line

    RowLayout {
        anchors { fill: parent; leftMargin: Theme.Near; rightMargin: Theme.Near }
        spacing: 10

        Picture { id: picture; Layout.preferredWidth: 24; Layout.preferredHeight: 24; cover: false; fallbackIcon: "" }
        Regular { id: label; Layout.fillWidth: true; size: Theme.Small; start: true; lines: 1 }
        RowLayout { id: end }
    }
}
