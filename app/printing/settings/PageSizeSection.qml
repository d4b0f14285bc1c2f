pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Printing

// For printing through the system's dialog.
SettingsSection {
    id: root

    required property PrinterSettings settings

    title: qsTr("selectsize")

    PrinterRoles { id: roles }

    RowLayout {
        spacing: Theme.Close

        Repeater {
            model: ["A4", "A5"]

            OptionButton {
                required property string modelData

                text: modelData
                isChosen: root.settings.pageSize === modelData
                onClicked: root.settings.pageSize = modelData
            }
        }
    }
    PrinterCard {
        live: roles.billsArePages
        iconName: "print"
        title: qsTr("pdfprinter")
        subtitle: qsTr("billsaspages")
        wraps: true

        PrinterBadge { visible: roles.billsArePages; text: qsTr("printeractive") }
        SmallButton { visible: !roles.billsArePages; text: qsTr("useprinter"); onClicked: { test.forceActiveFocus(focusReason); roles.printBillsAsPages() } }
    }
    MyButton { id: test; Layout.fillWidth: true; text: qsTr("testprint"); onClicked: root.settings.testRegularPrint() }
}
