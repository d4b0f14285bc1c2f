import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Returns

// One line of the original bill in SelectItemsFromBillSheet.
SimpleContainer {
    id: root

    required property int place
    required property string fullName
    required property string unitName
    required property string billed
    required property string returned
    required property bool isRefused
    required property string price
    required property string trackingTag
    required property var batches
    required property bool selected
    readonly property string batchNumbers: Array.from(batches).map(batch => "  #" + batch.number).join("")
    property bool current: false
    signal stepped(int step)
    signal typed(int quantity)
    signal refused
    signal finished // with its quantity

    text: fullName
    horizontalPadding: Theme.Near
    verticalPadding: Theme.Close
    radius: Theme.ButtonRadius
    color: current ? Qt.alpha(Theme.accent, 0.18) : Qt.alpha(Theme.muted, 0.06)
    bordercolor: selected ? Theme.accent : "transparent"
    focusPolicy: Qt.NoFocus // the keyboard stays in the search field
    Accessible.role: Accessible.CheckBox
    Accessible.checked: selected
    contentItem: RowLayout {
        spacing: Theme.Near

        CustomeCheckbox { value: root.selected; focusPolicy: Qt.NoFocus; Accessible.ignored: true; onChanged: root.clicked() }
        ColumnLayout {
            spacing: 3

            Semibold { Layout.fillWidth: true; text: root.fullName; start: true; lines: 1; elide: Text.ElideMiddle }
            Flow {
                Layout.fillWidth: true
                spacing: 6

                Tag { text: qsTr("uncategorizeditem"); size: Theme.Tiny; color: Theme.muted }
                Regular { text: Texts.fill(qsTr("qtybilled"), {count: root.billed}); size: Theme.Small; topPadding: 1 }
            }
            RowLayout {
                Semibold { text: "₹" + root.price }
                Regular {
                    Layout.fillWidth: true
                    text: (root.unitName && "/ " + root.unitName) + root.batchNumbers
                    size: Theme.Small
                    color: Theme.muted
                    start: true
                    lines: 1
                }
            }
        }
        Semibold { visible: root.trackingTag !== "" && root.returned !== root.billed; text: "× " + root.returned }
        Tag { text: root.trackingTag; color: Theme.accent }
        ReturnStepper {
            visible: root.trackingTag === ""
            name: root.fullName
            returned: root.returned
            billed: root.billed
            onStepped: step => root.stepped(step)
            onTyped: quantity => root.typed(quantity)
            isRefused: root.isRefused
            onRefused: root.refused()
            onAccepted: root.finished()
        }
    }
}
