import QtQuick
import Quorvan.Core

// A Material icon by its name, such as "arrow_back". https://fonts.google.com/icons shows them all.
Text {
    property string name
    property int size: 24

    textFormat: Text.PlainText
    text: name
    color: Theme.text
    font.family: "Material Signs" // our copy of Material Icons
    font.pixelSize: size
    horizontalAlignment: Text.AlignHCenter
    verticalAlignment: Text.AlignVCenter
    width: size
    height: size
    Accessible.ignored: true
}
