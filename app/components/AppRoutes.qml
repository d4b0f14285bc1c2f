pragma Singleton
import QtQuick
import Quorvan.Dialogs

// The picker without a field, for those who have another thing to press:
//
//     AppRoutes.gotoAllDropdown(line.units, unit => unit.unitName, unit => state.choose(unit.id), line.unit,
//                               unit => unit.price, qsTr("selectunit"))
QtObject {
    function gotoAllDropdown(items, itemLabel, onSelected, selectedItem, subtitleBuilder, title) {
        Dialogs.showAdaptiveSheet("AllDropdown", {
            title: title, items: items, itemLabel: itemLabel, subtitleBuilder: subtitleBuilder,
            selection: selectedItem ? [selectedItem] : []
        }, true, false).then(chosen => { if (chosen) onSelected(chosen[0]) })
    }
}
