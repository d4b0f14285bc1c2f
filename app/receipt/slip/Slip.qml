pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core

// The receipt on its white ground. Only the rows in sight are built.
Rectangle {
    property alias rows: list.model

    function takeKeyboard() { list.focus = true }

    color: Theme.paper

    ListView {
        id: list

        readonly property real inset: Math.max(Theme.Apart, Math.round((width - 480) / 2))

        anchors.fill: parent
        focus: true
        clip: true
        currentIndex: -1
        keyNavigationEnabled: false
        boundsBehavior: Flickable.StopAtBounds
        T.ScrollBar.vertical: Scrollbar { id: bar }
        Keys.onPressed: event => bar.take(event)

        delegate: Item {
            id: place

            required property int index
            required property var modelData

            width: list.width
            height: look.y + look.height
            Component.onCompleted: look.setSource(modelData.file, {row: modelData})

            Loader { id: look; x: list.inset; y: place.index === 0 ? Theme.Apart : 0; width: place.width - 2 * x }
        }
    }
}
