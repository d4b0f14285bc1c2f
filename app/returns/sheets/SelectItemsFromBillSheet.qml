pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Returns

// Ticks the lines of the original bill that come back, and adds them to the credit note.
SheetFrame {
    id: root

    property alias editor: selection.editor

    title: Texts.fill(qsTr("selectitemsfrom"), {bill: editor?.originalBillLabel ?? ""})

    Connections {
        target: ThisPage.page
        // As Enter does. But who has asked for none gets only what is ticked.
        function onFinishAsked() { search.text || rows.currentItem ? search.entered() : selection.confirm() }
    }
    ItemSelection {
        id: selection
        onQuantityCalled: place => {
            search.clear()
            selection.selectedCategoryId = ItemSelection.AllCategories
            rows.mark.put(place)
            rows.currentItem.nextItemInFocusChain().forceActiveFocus(Qt.TabFocusReason) // its quantity
        }
    }

    ListSearchField {
        id: search
        Layout.fillWidth: true
        hint: qsTr("searchbilleditem")
        list: rows
        query: selection.found.query
        typedCount: selection.typedCount
        onSearched: text => selection.type(text)
        onEntered: selection.enter(selection.found.sourceRow(rows.currentIndex))
        onStepped: step => selection.stepQty(selection.found.sourceRow(rows.currentIndex), step)
    }
    ChipStrip {
        id: chips
        Layout.fillWidth: true
        visible: selection.categories.length > 1

        Repeater {
            model: Array.of(ItemSelection.AllCategories).concat(Array.from(selection.categories))

            StripChip {
                required property int modelData

                strip: chips
                text: modelData === ItemSelection.AllCategories ? qsTr("all") : qsTr("uncategorizeditem")
                isOn: selection.selectedCategoryId === modelData
                onClicked: selection.selectedCategoryId = modelData
            }
        }
    }
    KeyedList {
        id: rows
        Layout.fillWidth: true
        Layout.rightMargin: -Theme.Near // the scrollbar runs beside the rows
        Layout.preferredHeight: Math.max(120, 0.88 * root.Window.height - (chips.visible ? 255 : 200))
        spacing: 6
        currentIndex: -1
        model: selection.found
        delegate: BilledItemRow {
            required property int index

            width: ListView.view.width - Theme.Near
            current: index === rows.currentIndex
            onClicked: { selection.toggle(place); search.rest() }
            onStepped: step => selection.stepQty(place, step)
            onTyped: quantity => selection.setQty(place, quantity)
            onRefused: selection.refuseQty(place)
            onFinished: search.forceActiveFocus()
        }

        Nodata {
            anchors.centerIn: parent
            width: parent.width
            visible: rows.count === 0
            text: qsTr("nobilleditemsfound")
            image: "assets/svg/nodataimg.svg"
        }
    }
    RowLayout {
        spacing: Theme.Near

        OutlineButton {
            Layout.minimumWidth: 120
            text: qsTr("cancel")
            bordercolor: Theme.accent
            textColor: Theme.accent
            onClicked: ThisPage.close()
        }
        MyButton { Layout.fillWidth: true; text: qsTr("addselecteditems"); onClicked: selection.confirm() }
    }
}
