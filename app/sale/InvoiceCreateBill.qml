import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Sale

// The editor in which a cashier writes a sale.
FocusScope {
    id: root

    property bool hasPickerBeside: false
    property bool showsAppBar: Responsive.isMobile
    readonly property BillDraft draft: sale.draft
    readonly property bool showsDate: Responsive.isMobile || sale.date.isPicked // a wide window may have been narrow

    ThisPage.unsaved: draft.lines.count > 0
    ThisPage.isFinishedFirst: draft.lines.count > 0

    SaleEditor { id: sale }
    FrontKey { key: Qt.Key_F9; enabled: !bar.shown; onPressed: sale.save() } // its first product may be on its way

    ColumnLayout {
        anchors.fill: parent
        spacing: 0

        CustomAppBar {
            Layout.fillWidth: true
            visible: root.showsAppBar
            title: qsTr("createbillinvoice")
            backbuttonshowintablet: true
            leading: CustomBackButton { showOnDesktop: true }
            actions: BillDateButton { visible: root.showsDate; date: sale.date }
        }
        EditorBody {
            id: body
            Layout.fillWidth: true
            Layout.fillHeight: true

            BillDateButton { anchors.right: parent.right; visible: root.showsDate && !root.showsAppBar; date: sale.date }
            PartyLine { width: parent.width; draft: root.draft }
            SectionDivider { width: parent.width }
            ScannerArea { width: parent.width; scanner: sale.scanner }
            ItemsCard {
                width: parent.width
                draft: root.draft
                body: body
                offersAdd: !root.hasPickerBeside
                onAdd: PanelNavigationProvider.push("InvoiceProductList", {draft: root.draft, showBackButton: true})
            }
            TotalRow {
                width: parent.width
                visible: root.draft.lines.count > 0
                label: qsTr("itemssubtotal")
                amount: sale.totals.itemSubtotal
            }
            SectionDivider { width: parent.width }
            ChargesSection { width: parent.width; draft: root.draft; totals: sale.totals; taxes: ChargeTaxes {} }
            TotalRow { width: parent.width; bold: true; label: qsTr("billtotal"); amount: sale.totals.grandTotal }
            DiscountSection { width: parent.width; draft: root.draft; totals: sale.totals }
            RoundOffSection { width: parent.width; totals: sale.totals }
            PaymentModeRow { width: parent.width; payment: sale.payment }
            SectionDivider { width: parent.width }
            ReceivedSection {
                width: parent.width
                draft: root.draft
                totals: sale.totals
                inCash: sale.asksByCode
            }
            TotalRow { width: parent.width; bold: true; label: qsTr("billnettotal"); amount: sale.totals.finalTotal }
            NotesSection { width: parent.width; note: sale.note }
        }
        SaveBar {
            id: bar
            shown: root.draft.lines.count > 0
            draft: root.draft
            text: !sale.credit ? qsTr("savebill")
                : sale.credit === sale.totals.finalTotal ? qsTr("saveoncredit")
                : Texts.fill(qsTr("savepartoncredit"), {amount: sale.credit})
            method: sale.credit ? "" : sale.payment.shownName
            amount: sale.totals.finalTotal
            onSave: sale.save()
        }
    }
}
