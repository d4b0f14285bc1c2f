import QtQuick
import Quorvan.Components

// Chooses one of a few items, or several, in a list that opens over the field. Each tick counts at once.
DropdownField {
    id: root

    hint: qsTr("selectvalue")
    isOpen: overlay.visible
    onClicked: {
        if (isLoading) return
        choices.offer(items, listLabel, null)
        choices.chosen = selection
        overlay.open()
    }

    Choices { id: choices }
    FieldPopup {
        id: overlay

        property real reveal: 1
        readonly property real listHeight: list.count > 4 ? 225 - header.height : Math.max(12, list.contentHeight)

        y: above ? root.height - root.bottomPadding - height : root.topPadding - topInset
        topInset: header.topPadding // above it there is only the field's label
        height: reveal * (header.height + listHeight + 2 * padding)
        opacity: reveal
        clip: true
        modal: true
        focus: true
        onAboutToShow: list.begin()
        onFinishAsked: list.end()

        enter: Transition { // and none as it closes: until its end the next key and click would be lost
            NumberAnimation {
                property: "reveal"
                from: 0
                to: 1
                duration: 300
                easing { type: Easing.BezierSpline; bezierCurve: [0.35, 0.91, 0.33, 0.97, 1, 1] }
            }
        }

        DropdownField {
            id: header
            x: -overlay.padding // it lies exactly on the field
            y: x
            width: parent.width - 2 * x
            text: root.text
            label: root.label
            hint: root.hint
            isOpen: true
            focusPolicy: Qt.NoFocus
            onClicked: overlay.close()
        }
        ChoiceList {
            id: list
            y: header.y + header.height
            width: parent.width
            height: overlay.listHeight
            focus: true
            choices: choices
            multiple: root.multiple
            checkboxes: root.multiple
            onTaken: item => {
                overlay.close()
                if (root.labelOf(item) !== root.text) root.changed(item)
            }
            onFinished: overlay.close()
            onToggled: {
                root.changedMultiple(choices.chosen)
                choices.chosen = root.selection
                root.validate()
            }
        }
    }
}
