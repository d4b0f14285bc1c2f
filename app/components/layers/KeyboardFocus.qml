pragma Singleton
import QtQuick

// Qt gives the keyboard back to nobody when a popup closes. One that covers the window and is no sheet says so here.
QtObject {
    signal released
}
