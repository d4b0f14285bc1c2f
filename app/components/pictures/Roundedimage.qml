import QtQuick

// A round picture.
Picture {
    property int size: 40

    width: size
    height: size
    radius: size / 2
}
