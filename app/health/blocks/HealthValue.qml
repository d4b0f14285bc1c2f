import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Health

// A figure. In little room it shrinks before it is cut.
Regular {
    property int tone: HealthTone.Primary

    size: 13
    color: HealthLook.ink(tone)
    fontFamily: "Courier Prime"
    fontWeight: Font.Bold
    fontSizeMode: Text.HorizontalFit
    minimumPixelSize: Theme.Tiny
    start: true
    lines: 1
}
