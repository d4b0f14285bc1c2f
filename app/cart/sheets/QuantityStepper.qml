import QtQuick
import Quorvan.Components
import Quorvan.Core

// A whole quantity to type, or to step with its buttons or the keys + and -. It shows its bound `quantity`
// and only asks for another one.
FocusScope {
    id: root

    property string name
    property int quantity
    property bool hasMore: true
    signal stepped(int step)
    signal typed(int quantity)
    signal accepted

    function show() { field.text = quantity }
    // Not before the field is left: on the way from 3 to 5 the goods would lose their unit and price.
    function takeEmptyForNone() {
        if (field.length === 0) typed(0)
        show()
    }

    implicitWidth: 124
    implicitHeight: field.implicitHeight
    onQuantityChanged: show()
    Component.onCompleted: { show(); if (field.activeFocus) field.selectAll() }

    HeadingTextFormField {
        id: field

        function accept(event) {
            if (event.isAutoRepeat) return
            root.takeEmptyForNone()
            root.accepted()
        }

        anchors.fill: parent
        focus: true
        leftPadding: 32
        rightPadding: 32
        horizontalAlignment: TextInput.AlignHCenter
        font.weight: Font.Bold
        inputMethodHints: Qt.ImhDigitsOnly
        validator: DigitInputFormatter { digits: 9 }
        Accessible.name: root.name
        onTextEdited: {
            afterClick.stop()
            if (length === 0) return
            root.typed(Number(text))
            root.show()
        }
        onActiveFocusChanged: if (activeFocus) { selectAll(); afterClick.start() } else root.takeEmptyForNone()
        Keys.onReturnPressed: event => accept(event)
        Keys.onEnterPressed: event => accept(event)
        Keys.onPressed: event => {
            if (event.key !== Qt.Key_Plus && event.key !== Qt.Key_Minus) return
            event.accepted = true
            root.stepped(event.key === Qt.Key_Plus ? 1 : -1)
            selectAll()
        }
    }
    // The click that brings the keyboard here would undo a selection made at once.
    Timer { id: afterClick; interval: 0; onTriggered: field.selectAll() }
    StepButton { x: 2; iconName: "remove"; text: qsTr("oneless"); enabled: root.quantity > 0; onClicked: root.stepped(-1) }
    StepButton { x: root.width - width - 2; iconName: "add"; text: qsTr("onemore"); enabled: root.hasMore; onClicked: root.stepped(1) }

    component StepButton: IconButton {
        y: (Theme.FieldHeight - height) / 2
        size: 32
        iconSize: 20
        iconColor: Theme.accent
        focusPolicy: Qt.NoFocus
    }
}
