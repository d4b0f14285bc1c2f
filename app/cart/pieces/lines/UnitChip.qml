import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core

// The unit of a line or of one of its batches; pressed, the list of the product's units.
ChoiceChip {
    id: root

    required property var units // LineTexts.units
    required property int unitId
    property bool showsPrices: true
    signal chosen(int unitId)

    Layout.preferredWidth: 68
    hasChoices: units.length > 0
    Accessible.description: qsTr("selectunit")
    onClicked: {
        const offered = Array.from(units)
        AppRoutes.gotoAllDropdown(offered, unit => Texts.listed(unit.name), unit => root?.chosen(unit.unitId),
                                  offered.find(unit => unit.unitId === root.unitId),
                                  showsPrices ? unit => unit.price : undefined, qsTr("selectunit"))
    }
}
