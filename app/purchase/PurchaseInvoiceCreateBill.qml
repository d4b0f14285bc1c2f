import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Purchase

// The editor in which the owner enters a supplier's bill.
FocusScope {
    id: root

    property BillEditor editor: null // one that was closed, and is to be changed
    readonly property PurchaseEditor purchase: ClosedBills.editorOn(ThisPage.page, "PurchaseInvoiceCreateBill", editor) as PurchaseEditor
    readonly property BillDraft draft: purchase.draft

    ThisPage.unsaved: draft.lines.count > 0 || draft.hasParty || purchase.invoiceNo.text !== ""
        || purchase.attachment.text !== "" || purchase.note.text !== ""
    ThisPage.isFinishedFirst: draft.lines.count > 0

    Connections {
        target: root.purchase
        function onPricesCalled() { items.goToAdding() } // not back to the button that saves: one Enter too many would press it
    }

    Rectangle { anchors.fill: parent; color: Theme.page }
    ColumnLayout {
        anchors.fill: parent
        spacing: 0

        CustomAppBar {
            Layout.fillWidth: true
            title: qsTr("purchasetitle")
            backbuttonshowintablet: true
            leading: CustomBackButton { showOnDesktop: root.PanelPageScope.pushed }
            actions: BillDateButton { date: root.purchase.date }
        }
        EditorBody {
            id: body
            Layout.fillWidth: true
            Layout.fillHeight: true

            HeadingTextFormField {
                width: parent.width
                focus: true
                headingtext: qsTr("supplierinvoiceno")
                text: root.purchase.invoiceNo.text
                validator: CodeFormatter {}
                onTextEdited: root.purchase.invoiceNo.text = text
                onAccepted: nextItemInFocusChain().forceActiveFocus(Qt.TabFocusReason)
            }
            CompactPartyLine { width: parent.width; draft: root.draft; noPartyText: qsTr("selectsupplier") }
            SectionDivider { width: parent.width }
            Heading { text: qsTr("purchasebyscan") }
            ScannerArea { width: parent.width; scanner: root.purchase.scanner }
            ItemsCard {
                id: items
                width: parent.width
                draft: root.draft
                body: body
                title: Texts.fill(qsTr("purchaseditems"), {count: root.draft.lines.count})
                addText: qsTr("billadditem")
                emptyText: qsTr("nothingpurchased")
                emptyImage: "assets/svg/nodataimg.svg"
                showsGstHalves: false
                showsStock: true
                onAdd: PanelNavigationProvider.push("InvoiceProductList", {draft: root.draft, showBackButton: true})
            }
            Heading { text: qsTr("attachdocument") }
            AttachmentBox { width: parent.width; attachment: root.purchase.attachment }
            TotalRow { width: parent.width; label: qsTr("billsubtotal"); amount: root.purchase.totals.itemSubtotal }
            SectionDivider { width: parent.width }
            ChargesSection { width: parent.width; draft: root.draft; totals: root.purchase.totals }
            TotalRow { width: parent.width; bold: true; label: qsTr("billtotal"); amount: root.purchase.totals.grandTotal }
            DiscountSection {
                width: parent.width
                draft: root.draft
                totals: root.purchase.totals
                label: qsTr("purchasediscount")
            }
            RoundOffSection { width: parent.width; totals: root.purchase.totals }
            TotalRow { width: parent.width; bold: true; label: qsTr("billnettotal"); amount: root.purchase.totals.finalTotal }
            NotesSection { width: parent.width; note: root.purchase.note }
        }
        SaveBar {
            notice: root.purchase.notice
            text: qsTr("savepurchase")
            method: qsTr("purchaseoncredit")
            amount: root.purchase.totals.finalTotal
            onSave: root.purchase.save()
        }
    }

    component Heading: Regular {
        topPadding: Theme.Close
        bottomPadding: Theme.Tight
        fontWeight: 600
    }
}
