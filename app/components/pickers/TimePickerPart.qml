pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// The hour or the minute: a field for any value, and under it twelve to click.
ColumnLayout {
    id: root

    required property string heading
    required property int from
    required property int to
    required property int value
    property alias hasKeyboard: field.focus
    readonly property int count: to - from + 1
    signal chosen(int value)

    function twoDigits(number) { return String(number).padStart(2, "0") }

    function show() {
        field.text = twoDigits(value)
        field.error = ""
        if (field.activeFocus) field.selectAll()
    }

    function choose(number) {
        chosen(number)
        show()
    }

    function turn(by) { choose(from + (value - from + by + count) % count) }

    spacing: Theme.Close
    onValueChanged: if (Number(field.text) !== value) show()
    Component.onCompleted: show()

    HeadingTextFormField {
        id: field
        Layout.fillWidth: true
        implicitWidth: 140
        headingtext: root.heading
        horizontalAlignment: TextInput.AlignHCenter
        font.pixelSize: Theme.Heading
        inputMethodHints: Qt.ImhDigitsOnly
        validator: DigitInputFormatter { digits: 2 }
        onTextEdited: if (!rule(text)) root.chosen(Number(text))
        onActiveFocusChanged: if (activeFocus) selectAll()
        Keys.onUpPressed: root.turn(1)
        Keys.onDownPressed: root.turn(-1)

        function rule(text) { return text !== "" && Number(text) >= root.from && Number(text) <= root.to ? "" : " " }
    }
    Item {
        id: box
        Layout.fillWidth: true
        implicitHeight: 3 * 38

        Repeater {
            model: 12

            MyButton {
                required property int index
                readonly property int number: root.from + index * root.count / 12

                x: index % 4 * width
                y: Math.floor(index / 4) * 38
                width: Math.floor(box.width / 4)
                height: 38
                leftPadding: 0
                rightPadding: 0
                focusPolicy: Qt.NoFocus
                text: root.from ? number : root.twoDigits(number)
                textsize: Theme.Body
                color: number === root.value ? Theme.accent : "transparent"
                bordercolor: "transparent"
                textColor: number === root.value ? Theme.textOn(color) : Theme.text
                onClicked: root.choose(number)
            }
        }
    }
}
