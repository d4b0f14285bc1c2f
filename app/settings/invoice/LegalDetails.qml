pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Settings

// Licence numbers and the like, each a label with its value.
ColumnLayout {
    id: root

    required property InvoiceSetupState setup

    SetupHeading {
        text: qsTr("otherlegaldetails")

        IconButton {
            id: add
            iconName: "add"
            text: qsTr("addlegaldetail")
            onClicked: {
                root.setup.addLegalDetail()
                rows.itemAt(rows.count - 1).nextItemInFocusChain().forceActiveFocus(Qt.TabFocusReason)
            }
        }
    }
    Repeater {
        id: rows
        model: root.setup.otherLegalDetails

        RowLayout {
            id: row

            required property int rowId
            required property string label
            required property string value

            spacing: Theme.Near

            TextFormFieldUnderline {
                Layout.fillWidth: true
                text: row.label
                Accessible.name: qsTr("legallabel")
                onTextEdited: root.setup.setLegalDetail(row.rowId, text, row.value)
            }
            TextFormFieldUnderline {
                Layout.fillWidth: true
                text: row.value
                Accessible.name: qsTr("legalvalue")
                onTextEdited: root.setup.setLegalDetail(row.rowId, row.label, text)
            }
            BinButton {
                onClicked: {
                    add.forceActiveFocus()
                    root.setup.removeLegalDetail(row.rowId)
                }
            }
        }
    }
}
