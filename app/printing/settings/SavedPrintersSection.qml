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

            required property var modelData

            title: modelData.name
            subtitle: modelData.address
            iconName: modelData.icon
            live: modelData.id === root.settings.active.liveId

            IconButton {
                size: 36
                iconName: "edit"
                iconSize: 18
                iconColor: Theme.muted
                text: qsTr("renameprinter")
                onClicked: root.settings.rename(card.modelData)
            }
            PrinterBadge { Layout.minimumWidth: 60; visible: card.live; text: qsTr("printeractive") }
            SmallButton { Layout.minimumWidth: 60; visible: !card.live; text: qsTr("useprinter"); onClicked: root.settings.use(card.modelData) }
            IconButton {
                size: 36
                iconName: "close"
                iconSize: 20
                iconColor: Theme.danger
                text: qsTr("remove")
                // The second click of a double one would hit the card that moves up.
                onClicked: if (!settling.running) { settling.start(); root.settings.removeSavedPrinterEntry(card.modelData) }
            }
        }
    }
    Timer { id: settling; interval: 400 }
}
