import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue

// One serial number. Enter in the last one begins the next, so that a hand scanner can read box after box.
FormEntry {
    id: root

    required property int index
    readonly property bool isLast: index === list.count - 1

    function enter(event) {
        event.accepted = isLast
        if (!isLast || event.isAutoRepeat) return
        if (number.length === 0) remove()
        else goOn()
    }

    function goOn() {
        if (number.validate()) (list as ImeiSerials).addRow()
        else number.selectAll() // the next scan replaces it
    }

    // A number that was there before stays.
    function take(code) {
        if (number.selectedText !== number.text) return (list as ImeiSerials).addRow(code)
        entry.set(number.key, code)
        goOn()
    }

    first: number

    CodeValue {
        id: number
        Layout.rightMargin: root.binWidth
        typed: root.entry
        key: "imei_number"
        hint: qsTr("serialnumber")
        onScanned: code => root.take(code)
        Keys.onReturnPressed: event => root.enter(event)
        Keys.onEnterPressed: event => root.enter(event)
    }
}
