import QtQuick
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core

// Stands in the place of a form until its product has been read.
Item {
    id: root

    required property ProductFormState editor
    signal retried

    visible: !editor.isOpen
    implicitHeight: 200

    Loading { anchors.centerIn: parent; visible: root.visible && root.editor.failure === ""; size: 32 }
    LoadFailed {
        anchors.centerIn: parent
        width: parent.width - 2 * Theme.Apart
        visible: root.editor.failure !== ""
        reason: root.editor.failure
        onRetried: root.retried()
    }
}
