import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core

// A unit that holds several of the base unit, such as a box.
FormEntry {
    id: root

    property var units: []
    property string baseName

    first: unit

    RowLayout {
        spacing: Theme.Close

        ChoiceValue { id: unit; typed: root.entry; key: "unit_id"; label: qsTr("packagingunit"); items: root.units }
        CountValue {
            typed: root.entry
            key: "conversion_qty"
            hint: root.baseName ? Texts.fill(qsTr("packagingholdsof"), {unit: root.baseName}) : qsTr("packagingholds")
        }
        BinButton { Layout.alignment: Qt.AlignTop; Layout.topMargin: 14; onClicked: root.remove() }
    }
    PriceFields { Layout.bottomMargin: Theme.Close; typed: root.entry }
}
