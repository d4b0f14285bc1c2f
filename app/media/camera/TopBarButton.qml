import Quorvan.Media

// The smaller button at the top of the camera screen.
CircleIconButton {
    size: 44
    iconSize: 20
    borderWidth: 0
}
