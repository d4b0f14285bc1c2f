import QtQuick
import Quorvan.Components
import Quorvan.Core

// A field that shows what is chosen of its items, and is pressed to choose. Bind the choice: `changed` and
// `changedMultiple` only ask for another one. rule() says what is wrong with a choice.
FieldButton {
    id: root

    property var items: [] // a list or a model
    property var itemLabel: item => item // or the name of a role, which a long model needs
    property var listLabel: itemLabel // where the list says more of an item than the field does
    property bool multiple: false
    property var selectedItem       // one
    property var selectedItems: []  // or several
    property string heading
    property string label // floats on the frame; without a choice it rests in the field
    property string hint  // without a choice
    property string error
    property bool isOpen: false
    property bool isLoading: false
    signal changed(var item)
    signal changedMultiple(var items)

    readonly property var selection: // 0 can be chosen, such as a rate of tax
        multiple ? Array.from(selectedItems || []) : Array.from([selectedItem]).filter(item => (item ?? "") !== "")

    function labelOf(item) {
        const label = itemLabel
        return typeof label === "string" ? item[label] : label(item)
    }

    function rule(selection) { return "" }

    function validate() {
        error = rule(selection)
        return error === ""
    }

    text: selection.map(item => labelOf(item)).join(", ")
    implicitWidth: 240
    implicitHeight: frame.above + Theme.FieldHeight + frame.below
    topPadding: frame.above
    bottomPadding: frame.below
    leftPadding: Theme.Near
    rightPadding: 36
    opacity: enabled ? 1 : 0.6
    Accessible.role: Accessible.ComboBox
    Accessible.name: heading || label || hint
    Keys.onDownPressed: clicked()
    onSelectionChanged: if (error) validate()

    FieldFrame {
        id: frame
        z: -1
        anchors.fill: parent
        visible: !root.isLoading
        heading: root.heading
        label: root.label
        error: root.error
        focused: root.visualFocus || root.isOpen
        filled: root.text !== ""
        fill: Theme.touched("transparent", root.hovered, root.pressed)
    }
    contentItem: Regular {
        visible: !root.isLoading
        text: root.text || (root.label ? "" : root.hint)
        color: root.text ? Theme.text : Theme.muted
        size: root.text ? Theme.Body : Theme.Small // as in the fields to type in
        start: true
        lines: 1
    }
    Icon {
        visible: !root.isLoading
        x: root.width - width - Theme.Close
        y: root.topPadding + (root.availableHeight - height) / 2
        name: root.isOpen ? "expand_less" : "expand_more"
        color: Theme.muted
    }
    Loading {
        anchors.centerIn: parent
        visible: root.isLoading
        size: 24
    }
}
