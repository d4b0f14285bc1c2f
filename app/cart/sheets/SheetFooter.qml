import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// What has been chosen in a sheet so far, and the button that ends it.
RowLayout {
    id: root

    property alias summary: summary.text
    property alias buttonText: button.text
    property alias buttonFocus: button.focus
    signal finished

    spacing: Theme.Near

    Semibold { id: summary; Layout.fillWidth: true; size: Theme.Title; start: true; lines: 1 }
    MyButton { id: button; Layout.minimumWidth: 140; onClicked: root.finished() }
}
