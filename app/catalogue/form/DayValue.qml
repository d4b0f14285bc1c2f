import QtQuick
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs

// One of the typed values that is a day. It can also be picked from a calendar.
ValueField {
    id: root

    property bool endsMonth: false // a month alone means its last day
    readonly property string day: typed?.values[key] ?? ""
    readonly property bool hasPassed: !isTyping && TypedDay.hasPassed(day)
    property bool isTyping: false
    property string soFar

    function rule(text) { return isTyping ? "" : fault }

    function read(text) {
        soFar = text
        isTyping = true
        return TypedDay.read(text, endsMonth)
    }

    function endTyping() {
        isTyping = false
        validate()
    }

    function pick() {
        endTyping()
        Dialogs.childbottomsheet("DatePicker", {date: day}).then(picked => { if (picked) root?.typed.set(key, picked) })
    }

    maximumLength: 10
    validator: RegularExpressionValidator { regularExpression: /[0-9०-९.\/ -]*/ }
    text: isTyping ? soFar : TypedDay.shown(day)
    onEditingFinished: endTyping()
    Keys.onDownPressed: pick()
    suffix: IconButton {
        size: 34
        iconName: "event"
        iconSize: 20
        iconColor: Theme.accent
        text: qsTr("pickadate")
        focusPolicy: Qt.NoFocus
        onClicked: root.pick()
    }
}
