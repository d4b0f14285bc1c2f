import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Stock

// A ticked product, with the count of its labels.
FocusScope {
    id: root

    required property int stockId
    required property string name
    required property string price
    required property bool hasManyPrices
    required property string code
    required property int copies
    signal accepted

    implicitHeight: row.implicitHeight + 2 * Theme.Near

    Rectangle {
        anchors { fill: parent; leftMargin: Theme.Apart; rightMargin: Theme.Apart }
        radius: Theme.ButtonRadius
        color: Theme.raised
        border.color: Theme.edge

        RowLayout {
            id: row
            anchors { fill: parent; margins: Theme.Near; rightMargin: Theme.Close }
            spacing: Theme.Close

            ColumnLayout {
                spacing: 0

                Semibold { Layout.fillWidth: true; text: root.name; size: Theme.Body; start: true; wrapMode: Text.Wrap; lines: 2 }
                Regular { Layout.fillWidth: true; text: root.hasManyPrices ? qsTr("labelwithoutprice") : root.price; size: Theme.Small; start: true }
                Regular {
                    Layout.fillWidth: true
                    text: root.code || qsTr("barcodetobemade")
                    size: Theme.Small
                    color: Theme.muted
                    start: true
                }
            }
            QuantityStepper {
                focus: true
                isCompact: true
                name: root.name
                quantity: root.copies
                hasLess: root.copies > 1
                whenEmpty: 1
                onStepped: step => step > 0 ? StickerSelection.increasesticker(root.stockId)
                                            : StickerSelection.decreasesticker(root.stockId)
                onTyped: count => {
                    StickerSelection.setStickerCountFromText(root.stockId, String(count))
                    StickerSelection.finalizeStickerCount(root.stockId)
                }
                onAccepted: root.accepted()
            }
            IconButton {
                size: 32
                focusPolicy: Qt.TabFocus
                iconName: "close"
                iconSize: 18
                iconColor: Theme.muted
                text: qsTr("remove")
                onClicked: {
                    DoubleClick.dropRest()
                    StickerSelection.removestickerItem(root.stockId)
                }
            }
        }
    }
}
