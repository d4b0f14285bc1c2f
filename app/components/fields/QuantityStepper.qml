import QtQuick
import Quorvan.Components
import Quorvan.Core

// A whole quantity to type, or to step with its buttons or the keys + and -. It shows its bound `quantity`
// and only asks for another one.
FocusScope {
    id: root

    property string name
    property int quantity
    property string shown: quantity // a fraction only while it is readOnly
    property bool hasMore: true
    property bool hasLess: quantity > 0
    property bool isCompact: false
    property bool readOnly: false // it is chosen elsewhere: a click into it does what Enter does
    // What an emptied field stands for. 0 counts only once the field is left: on the way from 3 to 5 the goods would
    // lose their unit and price.
    property int whenEmpty: 0
    signal stepped(int step)
    signal typed(int quantity)
    signal accepted

    function show() { field.text = shown }
    function takeEmpty() {
        if (field.length === 0 && whenEmpty === 0) typed(0)
        show()
    }

    implicitWidth: Math.max(isCompact ? 104 : 124, field.contentWidth + 2 * field.leftPadding + 4)
    implicitHeight: isCompact ? 34 : field.implicitHeight
    onShownChanged: if (!field.isEmptying) show()
    Component.onCompleted: { show(); if (field.activeFocus) field.selectAll() }

    HeadingTextFormField {
        id: field

        property bool isEmptying: false

        function accept(event) {
            if (event.isAutoRepeat) return
            root.takeEmpty()
            root.accepted()
        }

        anchors.fill: parent
        focus: true
        readOnly: root.readOnly
        activeFocusOnTab: true
        leftPadding: 32
        rightPadding: 32
        horizontalAlignment: TextInput.AlignHCenter
        font.weight: Font.Bold
        inputMethodHints: Qt.ImhDigitsOnly
        validator: root.readOnly ? null : wholeNumber
        Accessible.name: root.name
        onTextEdited: {
            afterClick.stop()
            isEmptying = length === 0
            if (!isEmptying || root.whenEmpty > 0) root.typed(isEmptying ? root.whenEmpty : Number(text))
            if (!isEmptying) root.show()
            isEmptying = false
        }
        onActiveFocusChanged: if (activeFocus) { selectAll(); afterClick.start() } else root.takeEmpty()
        onReleased: if (readOnly) root.accepted()
        Keys.onReturnPressed: event => accept(event)
        Keys.onEnterPressed: event => accept(event)
        Keys.onPressed: event => {
            if (event.key !== Qt.Key_Plus && event.key !== Qt.Key_Minus) return
            event.accepted = true
            root.stepped(event.key === Qt.Key_Plus ? 1 : -1)
            selectAll()
        }
    }
    DigitInputFormatter { id: wholeNumber; digits: 9 }
    // The click that brings the keyboard here would undo a selection made at once.
    Timer { id: afterClick; interval: 0; onTriggered: if (field.activeFocus) field.selectAll() }
    StepButton { x: 2; iconName: "remove"; text: qsTr("oneless"); enabled: root.hasLess; onClicked: root.stepped(-1) }
    StepButton { x: root.width - width - 2; iconName: "add"; text: qsTr("onemore"); enabled: root.hasMore; onClicked: root.stepped(1) }

    component StepButton: IconButton {
        y: (parent.height - height) / 2
        size: Math.min(32, parent.height - 4)
        iconSize: 20
        iconColor: Theme.accent
        focusPolicy: Qt.NoFocus
    }
}
