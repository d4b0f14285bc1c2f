import QtQuick
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation

// A bill that is closed and not saved yet: what it comes to, what it waits for, what can be done about that, and what it
// holds.
FocusScope {
    id: root

    required property ClosedBill bill
    property bool isPurchase
    readonly property string why: bill?.why ?? ""
    readonly property bool isStuck: why !== ""
    onWhyChanged: moved.begin() // "Try now" may be "Yes, it's saved" by now

    Component.onCompleted: PanelNavigationProvider.setDetailWidthFor(PanelPageScope.page)

    FrontKey { key: Qt.Key_F2; onPressed: root.bill?.beginNextSale() } // also over a half-written sale
    FrontKey { key: Qt.Key_F8; onPressed: root.bill?.askForReceipt() }
    Rectangle { anchors.fill: parent; color: Theme.page }
    CustomAppBar {
        id: bar
        width: parent.width
        title: qsTr("closedbill")
        backbuttonshowintablet: true
        leading: CustomBackButton { showOnDesktop: true }
        actions: OutlineButton {
            visible: !root.isPurchase // no customer waits behind that
            implicitHeight: 36
            iconName: "add"
            text: qsTr("newinvoice")
            textsize: Theme.Body
            onClicked: root.bill.beginNextSale()
        }
    }
    EditorBody {
        id: body
        anchors { fill: parent; topMargin: bar.height }

        Item { width: 1; height: Theme.Far }
        Semibold { width: parent.width; horizontalAlignment: Text.AlignHCenter; text: root.bill?.name ?? ""; size: Theme.Heading }
        PelloraLoadingOverlay { width: parent.width; height: 280; visible: !root.isStuck; text: root.isPurchase ? qsTr("savingpurchase") : qsTr("savingservenext") }
        Icon { anchors.horizontalCenter: parent.horizontalCenter; visible: root.isStuck; name: "warning"; size: 40; color: Theme.danger }
        Regular { width: parent.width; topPadding: Theme.Tight; bottomPadding: Theme.Apart; visible: root.isStuck; text: root.why; size: Theme.Title }
        MyButton {
            width: parent.width
            visible: root.isStuck
            text: root.bill?.likelyAnswer ?? ""
            onClicked: root.bill.answer(true)

            FunctionKey {
                anchors.rightMargin: Theme.Near
                visible: root.bill?.isSaveAsked ?? false
                number: 9
                ink: parent.textColor
                onPressed: root.bill.answerByKey()
            }
        }
        Item { width: 1; height: Theme.Tight; visible: root.isStuck }
        OutlineButton { width: parent.width; visible: text !== ""; text: root.bill?.otherAnswer ?? ""; onClicked: root.bill.answer(false) }
        Regular { width: parent.width; topPadding: Theme.Apart; text: root.bill?.goods ?? ""; color: Theme.muted }
    }
    JustMoved { id: moved; anchors.fill: body }
}
