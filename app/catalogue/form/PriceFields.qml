import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Core

// The three prices of one unit. `suffix` follows their keys.
RowLayout {
    id: root

    required property TypedValues typed
    property string suffix
    property string usual // the sale price where none is typed
    readonly property bool isUsual: usual !== "" && !typed?.values["sale_price" + suffix]

    spacing: Theme.Close

    PriceValue {
        typed: root.typed
        key: "sale_price" + root.suffix
        hint: root.isUsual ? Texts.fill(qsTr("priceusual"), {price: root.usual}) : qsTr("pricesale")
    }
    PriceValue { typed: root.typed; key: "purchase_price" + root.suffix; hint: qsTr("pricepurchase") }
    PriceValue { typed: root.typed; key: "mrp" + root.suffix; hint: qsTr("pricemrp") }
}
