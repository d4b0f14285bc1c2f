import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core
import Quorvan.Scanner

// The editor of a product or service.
FocusScope {
    id: root

    property int businessId // always the selected one: the page closes when another is selected
    property int stockId // 0: a new one

    readonly property var sections: [prices, packaging, stock, codes, pictures, details]

    function submit() {
        editor.openSections = sections.filter(section => section.open).map(section => section.title)
        editor.submit()
    }

    // True: a fault has come into sight.
    function unfoldFaults() {
        const folded = Array.from([prices, packaging, stock, codes]).filter(section => section.isFaulty && !section.open)
        for (const section of folded) section.open = true
        return folded.length > 0
    }

    function take(code) {
        const field = Window.activeFocusItem as CodeValue
        if (field) return field.scanned(code)
        codes.open = true
        editor.details.barcode.take(code)
    }

    Component.onCompleted: editor.open(stockId)

    ProductEditor {
        id: editor
        onStateChanged: {
            if (!isOpen) return
            for (const section of root.sections) section.open = openSections.includes(section.title)
            main.begin()
        }
    }
    PageScans { enabled: editor.isOpen; onScanned: code => root.take(code) }
    ColumnLayout {
        anchors.fill: parent
        spacing: 0

        CustomAppBar {
            Layout.fillWidth: true
            color: "transparent"
            title: root.stockId ? qsTr("editproduct") : qsTr("addproduct")
            backbuttonshowintablet: true
            leading: CustomBackButton { showOnDesktop: true }
        }
        FormOpening { Layout.fillWidth: true; Layout.fillHeight: true; editor: editor; onRetried: editor.open(root.stockId) }
        Flickable {
            id: page
            Layout.fillWidth: true
            Layout.fillHeight: true
            visible: editor.isOpen
            contentHeight: form.height + Theme.Far
            boundsBehavior: Flickable.StopAtBounds
            clip: true
            T.ScrollBar.vertical: Scrollbar { id: scrollbar }

            Form {
                id: form
                x: (page.width - width) / 2
                y: Theme.Tight
                width: Math.min(page.width - 2 * Theme.Apart, 720)
                spacing: Theme.Close
                onSubmitted: root.unfoldFaults() ? submit() : root.submit()

                MainFields { id: main; Layout.bottomMargin: Theme.Close; editor: editor }
                PricesSection { id: prices; editor: editor }
                PackagingSection { id: packaging; editor: editor; baseName: main.unitName }
                StockSection { id: stock; visible: !editor.details.isService; editor: editor }
                CodesSection { id: codes; details: editor.details }
                PicturesSection { id: pictures; editor: editor }
                DetailsSection { id: details; editor: editor }
            }
            OpenedSection { column: form; scrollbar: scrollbar }
        }
        FootBar {
            shown: editor.isOpen

            MyButton { Layout.fillWidth: true; text: qsTr("save"); onClicked: form.submit() }
        }
    }
}
