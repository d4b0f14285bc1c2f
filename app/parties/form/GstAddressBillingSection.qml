import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Parties

// What only some parties need, folded away at first.
ColumnLayout {
    id: root

    required property PartyFormState details
    property bool expanded: false

    spacing: 0

    SimpleContainer {
        id: header
        Layout.fillWidth: true
        implicitHeight: 30
        radius: Theme.FieldRadius
        color: "transparent"
        text: qsTr("gstaddressBillingTerms")
        onClicked: root.expanded = !root.expanded

        Regular {
            anchors { left: parent.left; right: arrow.left; verticalCenter: parent.verticalCenter }
            text: header.text
            fontWeight: Font.DemiBold
            color: Theme.accent
            start: true
            lines: 1
        }
        Icon {
            id: arrow
            anchors { right: parent.right; rightMargin: Theme.Close; verticalCenter: parent.verticalCenter }
            name: "expand_more"
            color: Theme.accent
            rotation: root.expanded ? 180 : 0
            Behavior on rotation { NumberAnimation { duration: 200 } }
        }
    }
    Item {
        property real shown: root.expanded ? 1 : 0

        Layout.fillWidth: true
        implicitHeight: shown * (fields.y + fields.implicitHeight)
        visible: root.expanded || shown > 0
        enabled: root.expanded // while it folds away, Enter passes it by
        opacity: shown
        clip: shown < 1
        Behavior on shown { NumberAnimation { duration: 250; easing.type: Easing.InOutQuad } }

        ColumnLayout {
            id: fields

            readonly property real half: (width - Theme.Near) / 2

            y: Theme.Tight
            width: parent.width
            spacing: Theme.Close

            Row {
                spacing: Theme.Near

                MoneyField {
                    width: fields.half
                    headingtext: qsTr("openingbalance")
                    hint: "0.00"
                    text: root.details.typed.openingBalance
                    onTextEdited: root.details.typed.openingBalance = text
                }
                MoneyField {
                    width: fields.half
                    headingtext: qsTr("creditlimit")
                    hint: qsTr("nolimit")
                    text: root.details.typed.creditLimit
                    onTextEdited: root.details.typed.creditLimit = text
                }
            }
            FormNote { text: qsTr("keptwithparty") }
            HeadingTextFormField {
                Layout.fillWidth: true
                headingtext: qsTr("gstinNumber")
                hint: qsTr("gstinNumber")
                inputMethodHints: Qt.ImhPreferUppercase
                validator: RegularExpressionValidator { regularExpression: /[A-Za-z0-9]{0,15}/ }
                text: root.details.gst.gstin
                onTextEdited: root.details.gst.gstin = text

                function rule(text) { return root.details.gst.validateGst(text) ? "" : qsTr("invalidgst") }
            }
            Inputtextwithlabeltext {
                Layout.fillWidth: true
                headingtext: qsTr("billingAddress")
                hint: qsTr("shopFlatBuildingArea")
                lines: 2
                text: root.details.typed.address
                onTextEdited: root.details.typed.address = text
            }
            Row {
                spacing: Theme.Near

                AllDropdownTrigger {
                    width: fields.half
                    heading: qsTr("state")
                    title: qsTr("state")
                    hintText: qsTr("select")
                    items: root.details.gst.states.model
                    itemLabel: "stateName"
                    selectedItem: root.details.gst.selectedState
                    isLoading: root.details.gst.states.loading
                    onChanged: item => root.details.gst.chooseState(item.id)
                }
                HeadingTextFormField {
                    width: fields.half
                    headingtext: qsTr("pincode")
                    hint: qsTr("sixDigitPin")
                    inputMethodHints: Qt.ImhDigitsOnly
                    validator: DigitInputFormatter { digits: 6 }
                    text: root.details.typed.pincode
                    onTextEdited: if (activeFocus) root.details.typed.pincode = text // else it only tidied a stored one
                }
            }
        }
    }
}
