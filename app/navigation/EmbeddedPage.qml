import QtQuick
import Quorvan.Core

// A page by its name, as a part of another. It is built when it is first seen, and keeps its state while hidden.
Loader {
    required property string name
    property var properties: ({})
    property bool isMade: false

    function build() { if (visible && status === Loader.Null) setSource(Pages.file(name), properties) }

    onNameChanged: if (isMade) { source = ""; build() }
    onVisibleChanged: if (isMade) build()
    onLoaded: if (item instanceof FocusScope) item.focus = true
    Component.onCompleted: { isMade = true; build() }
}
