pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Templates as T
import Quorvan.Core

// Chooses one of a few.
T.ComboBox {
    id: root

    property string hint // while nothing is chosen

    implicitWidth: 200
    implicitHeight: Theme.FieldHeight
    leftPadding: Theme.Near
    rightPadding: 36
    opacity: enabled ? 1 : 0.6
    currentIndex: -1
    Accessible.name: hint

    background: FieldFrame {
        focused: root.visualFocus || root.popup.visible
        filled: true
        fill: Theme.touched("transparent", root.hovered, root.pressed)
    }
    contentItem: Regular {
        text: root.displayText || root.hint
        color: root.displayText ? Theme.text : Theme.muted
        size: Theme.Body
        start: true
        lines: 1
    }
    indicator: Icon {
        x: root.width - width - Theme.Close
        y: (root.height - height) / 2
        name: "expand_more"
        color: Theme.muted
    }
    delegate: OfferRow {
        required property var model
        required property int index

        width: ListView.view.width
        text: root.textRole ? (model.modelData ?? model)[root.textRole] : model.modelData
        current: root.highlightedIndex === index
        font.weight: root.currentIndex === index ? Font.Bold : Font.Medium
    }
    popup: FieldPopup {
        height: Math.min(contentItem.implicitHeight + 2 * padding, room)

        contentItem: ListView {
            implicitHeight: contentHeight
            clip: true
            model: root.delegateModel
            currentIndex: root.highlightedIndex
        }
    }
}
