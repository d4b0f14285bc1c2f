pragma Singleton
import QtQuick

QtObject {
    // Qt gives the keyboard back to nobody when a popup closes. One that covers the window and is no sheet says so here.
    signal released

    function isWithin(item) {
        for (let holder = item.Window.activeFocusItem; holder; holder = holder.parent) if (holder === item) return true
        return false
    }
}
