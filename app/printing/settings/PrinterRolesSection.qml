pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Printing

SettingsSection {
    title: qsTr("printerassignment")

    PrinterRoles { id: roles }

    Regular {
        Layout.fillWidth: true
        visible: roles.isThereAChoice
        text: qsTr("printerassignmenthint")
        size: Theme.Small
        color: Theme.muted
        start: true
    }
    Repeater {
        model: roles.roles

        PrinterCard {
            id: card

            required property string modelData
            readonly property bool isSet: modelData in roles.printerNames
            readonly property string only: roles.onlyPrinter[modelData] ?? ""

            title: Texts.fill(qsTr("roleprinter"), {role: roles.label(modelData)})
            subtitle: isSet ? roles.printerNames[modelData] ?? ""
                    : only ? Texts.fill(qsTr("onlyprinter"), {name: only}) : qsTr("roleprinternotset")
            wraps: !isSet
            subtitleColor: isSet ? Theme.accent : Theme.muted
            iconName: modelData === "kot" ? "restaurant" : "receipt_long"

            SmallButton { id: change; text: qsTr("changeroleprinter"); onClicked: roles.changeRolePrinter(card.modelData) }
            SmallButton {
                visible: card.isSet
                text: qsTr("resetroleprinter")
                textColor: Theme.danger
                onClicked: { change.forceActiveFocus(focusReason); roles.resetRolePrinter(card.modelData) }
            }
        }
    }
}
