import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core

// The round-off and its sign, which the keys + and - choose too. It counts only while the section is open.
ColumnLayout {
    id: root

    required property DraftTotals totals
    readonly property bool isNarrow: width < 340

    spacing: 2

    function round(up) {
        totals.roundOffAdd = up
        DoubleClick.dropSecondHalf() // or Enter pressed twice would end the amount
        amount.forceActiveFocus(Qt.TabFocusReason)
    }

    CollapsibleHeader {
        id: header
        title: qsTr("billroundoff")
        open: root.totals.roundOffEnabled
        onToggled: {
            root.totals.roundOffEnabled = !open
            if (open) amount.forceActiveFocus(Qt.TabFocusReason)
        }
    }
    RowLayout {
        visible: header.open
        spacing: Theme.Close

        BinButton {
            onClicked: {
                header.forceActiveFocus()
                root.totals.roundOff = ""
                root.totals.roundOffEnabled = false
            }
        }
        AmountLabel { visible: !root.isNarrow; Layout.fillWidth: true; field: amount; text: header.title; size: 13 }
        Sign {
            iconName: "remove"
            text: qsTr("rounddown")
            isChosen: !root.totals.roundOffAdd
            onClicked: root.round(false)
        }
        Sign {
            iconName: "add"
            text: qsTr("roundup")
            isChosen: root.totals.roundOffAdd
            onClicked: root.round(true)
        }
        AmountField {
            id: amount
            Layout.fillWidth: root.isNarrow
            value: root.totals.roundOff
            Accessible.name: header.title
            onEdited: text => root.totals.roundOff = text
            Keys.onPressed: event => {
                event.accepted = event.key === Qt.Key_Plus || event.key === Qt.Key_Minus
                if (event.accepted) root.totals.roundOffAdd = event.key === Qt.Key_Plus
            }
        }
    }

    Connections {
        target: root.totals
        function onRoundOffCalled() { amount.call() }
    }

    component Sign: IconButton {
        property bool isChosen

        size: 34
        iconSize: 18
        color: isChosen ? Theme.accent : "transparent"
        bordercolor: isChosen ? color : Theme.line
        iconColor: isChosen ? Theme.textOn(color) : Theme.muted
        Accessible.checked: isChosen
    }
}
