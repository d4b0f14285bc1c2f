import QtQuick
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core

// The body of a page of the profile: a form that scrolls, in the middle of a wide window.
Flickable {
    id: root

    default property alias content: form.data
    readonly property alias form: form

    contentHeight: form.height + 2 * form.y
    boundsBehavior: Flickable.StopAtBounds
    clip: true
    T.ScrollBar.vertical: Scrollbar {}

    Form {
        id: form
        x: (root.width - width) / 2
        y: Theme.Near
        width: Math.min(root.width - 2 * Theme.Apart, 560)
    }
}
