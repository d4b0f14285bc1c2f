import QtQuick
import Quorvan.Components
import Quorvan.Core

// A dish's picture, or a sign in its place.
Item {
    property int size: 48
    property alias image: picture.image

    implicitWidth: size
    implicitHeight: size

    Picture { id: picture; anchors.fill: parent; radius: Theme.FieldRadius; fallbackIcon: "restaurant" }
}
