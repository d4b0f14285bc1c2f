// A round box to press, such as the circle around an icon; a pill when it is wider than high.
SimpleContainer {
    property int size: 40

    implicitWidth: Math.max(size, implicitContentWidth + leftPadding + rightPadding)
    implicitHeight: size
    radius: height / 2
}
