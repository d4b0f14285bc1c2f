import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// A word about the fields below or above it.
Regular {
    Layout.fillWidth: true
    size: Theme.Small
    color: Theme.muted
    start: true
}
