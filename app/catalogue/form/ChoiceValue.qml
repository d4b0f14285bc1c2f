import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Components

// Chooses one of the typed values among `items`, which are {value, label}.
Zorvik_Dropdown {
    required property TypedValues typed
    required property string key
    readonly property string fault: typed?.faults[key] ?? ""

    function rule(selection) { return fault }
    function take(item) { typed.set(key, item.value); validate() }

    Layout.fillWidth: true
    Layout.preferredWidth: 100
    Layout.alignment: Qt.AlignTop
    itemLabel: item => item.label
    selectedItem: Array.from(items).find(item => item.value === (typed?.values[key] ?? ""))
    onChanged: item => take(item)
    onFaultChanged: if (error) validate()
}
