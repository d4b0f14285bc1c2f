import QtQuick
import Quorvan.Core

// The large button of the sign-in screens.
MyButton {
    implicitHeight: 48
    radius: Theme.BoxRadius
    textsize: Theme.Body
    fontFamily: "Inter"
    color: Theme.accent
}
