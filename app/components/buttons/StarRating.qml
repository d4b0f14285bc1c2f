pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core

// Half to five stars, by mouse or arrow keys, and what they mean. Bind `rating` to what it shows: `rated` only asks for another one.
Column {
    id: root

    property real rating: 0
    property int size: 40
    property color color: Theme.pending
    signal rated(real rating)

    readonly property string verdict: rating >= 4.5 ? "😍 " + qsTr("ratingexcellent")
                                    : rating >= 3.5 ? "🙂 " + qsTr("ratinggood")
                                    : rating >= 2.5 ? "😐 " + qsTr("ratingaverage")
                                    : rating >= 1.5 ? "😕 " + qsTr("ratingbad")
                                    : "😡 " + qsTr("ratingverybad")

    function rate(value) {
        rated(Math.max(0.5, Math.min(5, value)))
    }

    spacing: 10

    T.Control {
        id: stars
        anchors.horizontalCenter: parent.horizontalCenter
        width: 5 * root.size // no wider than the stars: a touch means the star it is on
        height: root.size
        focusPolicy: Qt.StrongFocus
        Accessible.role: Accessible.Slider
        Accessible.name: root.verdict
        Keys.onLeftPressed: root.rate(root.rating - 0.5)
        Keys.onRightPressed: root.rate(root.rating + 0.5)

        Row {
            Repeater {
                model: 5
                Icon {
                    required property int index
                    name: root.rating >= index + 1 ? "star" : root.rating >= index + 0.5 ? "star_half" : "star_border"
                    size: root.size
                    color: root.color
                }
            }
        }
        MouseArea {
            anchors.fill: parent
            preventStealing: true
            onPressed: mouse => rateAt(mouse.x)
            onPositionChanged: mouse => rateAt(mouse.x)

            function rateAt(x) {
                root.rate(Math.ceil(x / root.size * 2) / 2)
            }
        }
        FocusRing { shown: stars.visualFocus }
    }
    Regular {
        anchors.horizontalCenter: parent.horizontalCenter
        text: root.verdict
        size: Theme.Heading
        fontWeight: 600
    }
}
