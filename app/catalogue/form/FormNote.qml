import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

Regular {
    Layout.fillWidth: true
    size: Theme.Small
    color: Theme.muted
    start: true
}
