import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Health

// What a figure is.
Regular {
    size: Theme.Small
    color: HealthLook.textSecondary
    start: true
    lines: 1
}
