import QtQuick

// Tells when a row of a list may have another place, for it or what lies around it has grown.
Item {
    id: root

    required property Flickable list
    property Item item
    property real beneath
    signal moved

    function begin(item, beneath) {
        root.item = item
        root.beneath = beneath
        look()
    }

    function look() {
        if (!item?.parent?.visible) item = null // it has gone again, or is folded
        if (item) moved()
    }

    Connections {
        target: root.item ? root.list : null
        function onContentHeightChanged() { soon.restart() }
        function onHeightChanged() { soon.restart() }
    }
    Timer { id: soon; interval: 0; onTriggered: root.look() }
}
