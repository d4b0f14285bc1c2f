import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// One of the things that a sheet offers to do. It closes the sheet, whose answer it is.
ActionWidgetWithIcon {
    property var answer: true

    Layout.fillWidth: true
    color: Theme.filled
    radius: Theme.ButtonRadius
    horizontalPadding: Theme.Close
    verticalPadding: Theme.Close
    onClicked: ThisPage.close(answer)
}
