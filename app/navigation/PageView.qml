import QtQuick
import Quorvan.Navigation

// The live screen of an open page. It is made once, and stays as it is while it is hidden.
FocusScope {
    id: root

    required property PanelPage page

    PanelPageScope.page: page

    Loader {
        anchors.fill: parent
        focus: true
        onLoaded: if (item instanceof FocusScope) item.focus = true
        Component.onCompleted: setSource(root.page.file, root.page.properties)
    }
}
