import Quorvan.Media

// Leads from the camera screen to the gallery.
CircleIconButton {
    iconName: "photo_library"
    text: qsTr("gallery")
}
