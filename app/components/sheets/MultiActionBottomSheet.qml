pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Core

// A warning and what can be done about it. Its answer is that of the action.
SheetFrame {
    id: root

    property var actions: [
        {label: qsTr("yes"), icon: "check", iconColor: Theme.textOn(Theme.danger), bgColor: Theme.danger, answer: true},
        {label: qsTr("no"), icon: "close", answer: false}
    ]

    title: qsTr("alert")
    titleColor: Theme.textIn(Theme.danger, Theme.raised)
    messageColor: titleColor

    Repeater {
        model: root.actions
        SheetAction {
            required property var modelData
            required property int index
            focus: index === 0
            text: modelData.label
            iconName: modelData.icon
            iconColor: modelData.iconColor ?? Theme.accent
            bgColor: modelData.bgColor ?? Qt.alpha(Theme.accent, 0.12)
            answer: modelData.answer
        }
    }
}
