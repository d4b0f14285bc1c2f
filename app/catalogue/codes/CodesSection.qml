import QtQuick
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core

FormSection {
    id: root

    required property ProductDetails details

    title: qsTr("sectioncodes")
    summary: Array.from([sku.text, barcode.text]).filter(code => code !== "").join(" · ")
    isFaulty: sku.fault !== "" || barcode.fault !== ""

    // A scanned code ends its field, or what is typed behind it would lengthen it.
    Connections { target: root.details.itemCode; function onScanned() { if (sku.activeFocus) barcode.forceActiveFocus(Qt.TabFocusReason) } }
    Connections { target: root.details.barcode; function onScanned() { if (barcode.activeFocus) hsn.forceActiveFocus(Qt.TabFocusReason) } }
    SearchPause { id: pause; minChars: 1; debounceMs: 500; onSearch: root.details.itemCode.check() }
    ValueField {
        id: sku
        typed: root.details
        key: "sku"
        hint: qsTr("itemcode")
        validator: CodeFormatter {}
        onTextChanged: pause.typed(text) // also a scanned or a made one
        suffix: [
            Icon { visible: root.details.itemCode.isFree; name: "check"; size: 20; color: Theme.accent },
            Loading { visible: root.details.itemCode.isBeingMade; size: 14 },
            IconButton {
                size: 34
                iconName: "autorenew"
                iconSize: 20
                iconColor: Theme.accent
                text: qsTr("makeitemcode")
                onClicked: root.details.itemCode.make()
            },
            ScanButton { onClicked: root.details.itemCode.scan() }
        ]
    }
    ValueField {
        id: barcode
        typed: root.details
        key: "barcode"
        hint: qsTr("productbarcode")
        validator: CodeFormatter {}
        suffix: ScanButton { onClicked: root.details.barcode.scan() }
    }
    ValueField { id: hsn; typed: root.details; key: "hsn"; hint: qsTr("hsnorsac"); validator: CodeFormatter {} }
}
