import QtQuick
import Quorvan.Core

// The whole window.
Rectangle {
    color: Theme.page

    Splashsreen {
        anchors.fill: parent
    }
}
