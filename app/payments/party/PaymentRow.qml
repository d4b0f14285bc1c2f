import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// One payment of a party's history.
ListCard {
    id: root

    required property bool isReceived
    required property string amountText
    required property string paymentMode
    required property string dateText
    required property string orderId
    required property string remark
    required property string utr
    readonly property color tint: Theme.textIn(isReceived ? Theme.good : Theme.danger, Theme.raised)
    readonly property bool hasRemark: remark.trim() !== ""

    implicitHeight: grid.implicitHeight + 2 * Theme.Close + topInset + bottomInset
    pressable: false
    Accessible.name: amountText + " " + dateText

    GridLayout {
        id: grid
        x: root.leftInset + Theme.Near
        y: root.topInset + Theme.Close
        width: root.width - 2 * x
        columns: 2
        rowSpacing: 2

        Semibold {
            Layout.fillWidth: true
            text: Texts.fill(root.isReceived ? qsTr("paymentreceived") : qsTr("paymentpaid"), {mode: root.paymentMode})
            color: root.tint
            start: true
            lines: 1
        }
        Semibold { Layout.alignment: Qt.AlignRight; text: root.amountText; color: root.tint }
        Detail { text: root.dateText }
        Detail { Layout.alignment: Qt.AlignRight; text: root.orderId }
        Detail { Layout.fillWidth: true; visible: root.hasRemark; text: Texts.fill(qsTr("paymentremark"), {remark: root.remark}) }
        Detail {
            Layout.alignment: Qt.AlignRight | Qt.AlignTop
            Layout.maximumWidth: root.width / 2
            visible: root.hasRemark && root.utr !== ""
            text: Texts.fill(qsTr("paymentutr"), {utr: root.utr})
        }
    }

    component Detail: Regular {
        size: Theme.Small
        color: Theme.muted
        start: true
    }
}
