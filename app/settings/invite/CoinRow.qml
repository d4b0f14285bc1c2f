import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// Points that the user got or spent.
ListCard {
    id: root

    required property string title
    required property string photo
    required property string signedAmount
    required property bool isCredit

    width: ListView.view.width
    horizontalPadding: leftInset + Theme.Near
    verticalPadding: topInset + Theme.Near
    pressable: false

    contentItem: RowLayout {
        spacing: Theme.Near

        InitialTile {
            name: qsTr("unknownperson") // the server gives no name

            Picture { anchors.fill: parent; radius: Theme.ButtonRadius; image: root.photo; fallbackIcon: "" }
        }
        ColumnLayout {
            spacing: 0

            Semibold { Layout.fillWidth: true; text: root.title; start: true }
            Regular { Layout.fillWidth: true; text: qsTr("successfullyreferred"); size: Theme.Small; color: Theme.muted; start: true }
        }
        ColumnLayout {
            spacing: 0

            Semibold { Layout.alignment: Qt.AlignRight; text: root.signedAmount; color: Theme.accent }
            Regular { Layout.alignment: Qt.AlignRight; text: root.isCredit ? qsTr("coincredit") : qsTr("coindebit"); size: Theme.Small; color: Theme.muted }
        }
    }
}
