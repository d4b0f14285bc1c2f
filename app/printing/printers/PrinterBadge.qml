import QtQuick
import Quorvan.Components
import Quorvan.Core

// Says of a printer that it has been reached.
Regular {
    id: root

    leftPadding: Theme.Close
    rightPadding: Theme.Close
    topPadding: Theme.Tight
    bottomPadding: Theme.Tight
    size: Theme.Small
    fontWeight: Font.DemiBold
    color: Theme.textIn(Theme.success, Theme.raised)

    Rectangle { z: -1; anchors.fill: parent; radius: Theme.FieldRadius; color: Qt.alpha(root.color, 0.14) }
}
