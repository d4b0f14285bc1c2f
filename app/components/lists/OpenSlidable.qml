pragma Singleton
import QtQuick

// The one row that is open.
QtObject {
    property Item row: null
}
