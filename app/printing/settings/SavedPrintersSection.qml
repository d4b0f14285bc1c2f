pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Printing

SettingsSection {
    id: root

    required property PrinterSettings settings

    title: qsTr("savedprinters")

    Repeater {
        model: root.settings.savedPrinters

        PrinterCard {
            id: card

            required property var printer

            title: printer.name
            subtitle: printer.address
            iconName: printer.icon
            live: printer.id === root.settings.active.liveId
            onLiveChanged: if (live && use.focus) pencil.focus = true // "Use" goes
            below: RollSizeRow {
                id: rollSize
                visible: card.printer.hasRoll
                rollWidth: card.printer.rollWidth
                onChosen: width => root.settings.setRollWidth(card.printer, width)
            }

            IconButton {
                id: pencil
                size: 36
                iconName: "edit"
                iconSize: 18
                iconColor: Theme.muted
                text: qsTr("renameprinter")
                onClicked: root.settings.rename(card.printer)
            }
            PrinterBadge { Layout.minimumWidth: 60; visible: card.live; text: qsTr("printeractive") }
            SmallButton { id: use; Layout.minimumWidth: 60; visible: !card.live; text: qsTr("useprinter"); onClicked: root.settings.use(card.printer) }
            IconButton {
                size: 36
                iconName: "close"
                iconSize: 20
                iconColor: Theme.danger
                text: qsTr("remove")
                onClicked: {
                    DoubleClick.dropRest()
                    const isLast = root.settings.savedPrinters.count === 1
                    const end = rollSize.visible ? rollSize.last : this
                    const neighbour = isLast ? pencil.nextItemInFocusChain(false) : end.nextItemInFocusChain()
                    neighbour.forceActiveFocus(focusReason)
                    root.settings.removeSavedPrinterEntry(card.printer)
                }
            }
        }
    }
}
