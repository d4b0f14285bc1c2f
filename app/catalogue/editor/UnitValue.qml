import QtQuick
import Quorvan.Catalogue
import Quorvan.Core

// Chooses the unit of a row. Its list ends with the way to the units that the business doesn't work with yet.
ChoiceValue {
    required property ProductOffers offers

    function take(item) {
        if (item.value === "more") return offers.addUnits(typed)
        typed.set(key, item.value)
        validate()
    }

    key: "unit_id"
    listLabel: unit => Texts.listed(unit.label)
    items: Array.from(offers.units).concat([{value: "more", label: qsTr("moreunits")}])
}
