import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Sale

// The page of a new sale. In a wide window it puts the product picker beside itself.
FocusScope {
    id: root

    property BillEditor editor: null // one that was closed, and is to be changed
    property bool showAppBar: false
    property bool showProductListBack: true
    readonly property alias draft: invoice.draft

    // Null where it is embedded in another page, whose surroundings are not its business.
    readonly property PanelPage page: PanelPageScope.page?.name === "NewInvoiceTab" ? PanelPageScope.page : null
    readonly property bool isWide: !Responsive.isMobile
    readonly property bool fillsWindow: width >= Responsive.width
    readonly property bool hasCompanion: page !== null && PanelNavigationProvider.masterCompanion !== null
        && PanelNavigationProvider.hasMasterCompanion(page)

    function editorFor(changed) { return ClosedBills.editorOn(ThisPage.page, "NewInvoiceTab", changed) as SaleEditor }
    function attachTabletPanes() {
        if (!page || Responsive.isMobile || hasCompanion) return
        PanelNavigationProvider.setDetailWidthFor(page)
        PanelNavigationProvider.setMasterCompanion(
            page, "InvoiceProductList", {draft: draft, showBackButton: showProductListBack})
    }

    Component.onCompleted: attachTabletPanes()

    Connections {
        target: Responsive
        function onChanged() { root.attachTabletPanes() }
    }
    Rectangle { anchors.fill: parent; color: Theme.page }
    ColumnLayout {
        anchors.fill: parent
        spacing: 0

        CustomAppBar {
            Layout.fillWidth: true
            visible: root.showAppBar && root.isWide // the narrow editor has its own, with the date
            title: qsTr("Invoice")
            backbuttonshowintablet: true
            leading: CustomBackButton { showOnDesktop: root.PanelPageScope.pushed }
        }
        InvoiceCreateBill {
            id: invoice
            sale: root.editorFor(root.editor)

            Connections {
                target: root.page ? null : invoice.sale // a tab stays, and goes on with the next one
                function onClosed() { invoice.sale = root.editorFor(null) }
            }
            Layout.fillWidth: true
            Layout.fillHeight: true
            focus: true
            hasPickerBeside: root.hasCompanion && !root.fillsWindow
            // Without the picker's arrow beside it, it needs a way back of its own.
            showsAppBar: !root.isWide || root.page !== null && !root.showAppBar && !hasPickerBeside
        }
    }
}
