import QtQuick
import QtQuick.Layouts
import Quorvan.Core

// Fields one under the other. Enter goes from field to field and, in the last one, does what submit() does: it
// looks at every field and either tells that the form was submitted or goes to the first field with an error.
ColumnLayout {
    id: root

    signal submitted

    spacing: Theme.Near

    function submit() {
        const faulty = fields(root).filter(field => !field.validate())
        if (faulty.length === 0) submitted()
        else faulty[0].forceActiveFocus(Qt.TabFocusReason)
    }

    function fields(item, here = null) { // and `here`, which may be something else, such as a checkbox
        if (!item.visible || !item.enabled) return []
        if (item.validate instanceof Function || item === here) return [item]
        return Array.from(item.children).reduce((found, child) => found.concat(fields(child, here)), [])
    }

    function goOn(event) {
        const here = Window.activeFocusItem
        const all = fields(root, here)
        const next = all[all.findIndex(field => field.activeFocus) + 1]
        if (next) next.forceActiveFocus(Qt.TabFocusReason)
        else if (!event.isAutoRepeat) submit()
    }

    Keys.onReturnPressed: event => goOn(event)
    Keys.onEnterPressed: event => goOn(event)
}
