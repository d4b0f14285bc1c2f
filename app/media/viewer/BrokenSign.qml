import QtQuick
import Quorvan.Components
import Quorvan.Media

// Stands in the middle of a page whose picture or video can't be shown.
Icon {
    anchors.centerIn: parent
    name: "broken_image"
    size: 64
    color: MediaLook.faintInk
}
