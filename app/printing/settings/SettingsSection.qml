import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// A heading of the printer settings and what stands under it.
ColumnLayout {
    property alias title: heading.text

    width: parent.width
    spacing: Theme.Close

    Semibold { id: heading; Layout.fillWidth: true; size: Theme.Title; start: true; lines: 1; Accessible.role: Accessible.Heading }
}
