import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs

// Picks the day that is one of the typed values.
DropdownField {
    id: root

    required property TypedValues typed
    required property string key
    property bool isOptional: true
    readonly property string day: typed?.values[key] ?? ""
    readonly property string fault: typed?.faults[key] ?? ""

    function rule(selection) { return fault }

    Layout.fillWidth: true
    Layout.preferredWidth: 100
    Layout.alignment: Qt.AlignTop
    selectedItem: day
    itemLabel: day => day.split("-").reverse().join("-")
    onClicked: Dialogs.childbottomsheet("DatePicker", day ? {date: day} : {}).then(picked => { if (picked) root?.typed.set(key, picked) })
    onFaultChanged: validate()
    Keys.onDeletePressed: if (isOptional) typed.set(key, "")

    IconButton {
        x: root.width - width - 6
        y: root.topPadding + (root.availableHeight - height) / 2
        visible: root.isOptional && root.enabled && root.day !== ""
        size: 28
        color: Theme.page
        borderWidth: 0
        iconName: "close"
        iconSize: 18
        text: qsTr("clear")
        focusPolicy: Qt.NoFocus
        onClicked: root.typed.set(root.key, "")
    }
}
