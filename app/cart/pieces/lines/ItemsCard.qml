pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation

// The lines of a draft, in full, within an EditorBody. Up and Down go from quantity to quantity.
Column {
    id: root

    required property BillDraft draft
    required property EditorBody body
    property string title: Texts.fill(qsTr("billitems"), {count: rows.count})
    property bool offersAdd: true
    property string addText // a link in place of the round button
    property alias emptyText: empty.text
    property alias emptyImage: empty.image
    property bool showsGst: true
    property bool showsGstHalves: true
    property bool showsStock: false
    property bool expanded: true
    readonly property bool canCollapse: rows.count > 5
    property bool awaitsScanned: false // nothing has come of the last scan yet
    signal add

    function goTo(index, batchId = 0) {
        const row = rows.itemAt(index) as LineRow
        if (!row) return
        lines.keyboardIndex = index // so that there is something to go to
        row.focusQuantity(batchId)
    }

    // To the button for more, or the search of the picker that is beside the bill instead.
    function goToAdding() {
        if (offersAdd) (addText ? link : plus).forceActiveFocus()
        else PanelNavigationProvider.masterCompanion?.keyboardReturned()
    }

    // False: it is not on the bill.
    function goToQuantity(place) {
        for (let index = 0; index < rows.count; ++index) {
            if ((rows.itemAt(index) as LineRow).stockId !== place.stockId) continue
            expanded = true
            goTo(index, place.batchId)
            return true
        }
        return false
    }

    // Tab where more are added. For what has not come it stays there, or Enter would open the price of another line.
    function leaveAdding(event) {
        event.accepted = goToQuantity(draft.latest()) || awaitsScanned
        awaitsScanned = false
    }

    spacing: Theme.Tight
    onCanCollapseChanged: expanded = true // or the sixth line, of this bill or the next, would hide them all

    RowLayout {
        width: parent.width
        height: 34
        spacing: Theme.Tight

        IconButton {
            visible: root.canCollapse
            size: 30
            iconName: root.expanded ? "expand_less" : "expand_more"
            text: root.expanded ? qsTr("hideitems") : qsTr("showitems")
            onClicked: root.expanded = !root.expanded
        }
        Regular { Layout.fillWidth: true; text: root.title; fontWeight: Font.Bold; start: true; lines: 1 }
        ScannedCount { id: scannedCount; draft: root.draft; onSearched: root.add() }
        IconButton {
            id: plus
            visible: root.offersAdd && !root.addText
            onVisibleChanged: if (!visible || !KeyboardFocus.isWithin(root.body)) focus = visible
            Component.onCompleted: focus = visible
            size: 30
            color: Theme.primaryColor
            bordercolor: Theme.darkMode ? Theme.divider : color
            iconName: "add"
            iconSize: 20
            iconColor: Theme.textOn(color)
            text: qsTr("additems")
            onClicked: scannedCount.search()
            Keys.forwardTo: [scannedCount]
            Keys.onTabPressed: event => root.leaveAdding(event)
        }
        AddLink {
            id: link
            visible: root.offersAdd && root.addText !== ""
            text: root.addText
            onClicked: scannedCount.search()
            Keys.forwardTo: [scannedCount]
            Keys.onTabPressed: event => root.leaveAdding(event)
        }
    }
    Connections {
        target: root.PanelPageScope.page
        function onKeyboardReturned() { if (root.visible) root.goToAdding() }
    }
    KeyboardAfterScan { draft: root.draft; onReturned: root.goToAdding() }
    Connections {
        target: root.draft
        function onQuantityCalled(place) { root.goToQuantity(place) }
        function onScanBegun() { root.awaitsScanned = true }
        function onLineChanged() { root.awaitsScanned = false }
    }
    Column {
        id: lines

        // Where the body's sight begins, in coarse steps: the rows need not look at every pixel of a scroll.
        readonly property real sightTop: 200 * Math.floor((root.body.contentY - root.y - y) / 200)
        property int keyboardIndex // where it is, or was last

        width: parent.width
        visible: root.expanded
        spacing: Theme.Close

        Repeater {
            id: rows
            model: root.draft.lines
            onItemAdded: (index, row) => root.body.follow(row)
            onItemRemoved: (index, row) => {
                DoubleClick.dropRest()
                // The next row gets the keyboard, not its quantity: a digit too many must change nothing.
                const next = itemAt(index) ?? itemAt(index - 1)
                if ((row as LineRow).holdsKeyboard) next ? next.forceActiveFocus() : root.goToAdding()
            }

            LineRow {
                id: row

                required property int index
                required property double quantity

                width: lines.width
                draft: root.draft
                showsGst: root.showsGst
                showsGstHalves: root.showsGstHalves
                showsStock: root.showsStock
                onFinished: {
                    if (!holdsKeyboard) return // it was 0, and the next line has it
                    DoubleClick.dropSecondHalf() // or Enter pressed twice would add more
                    root.goToAdding()
                }
                // Or Tab would not find its way in from both ends, and on from where it is.
                isNear: y + height > lines.sightTop - 200 && y < lines.sightTop + root.body.height + 400
                    || Math.abs(index - lines.keyboardIndex) <= 1 || index === 0 || index === rows.count - 1
                onHoldsKeyboardChanged: if (holdsKeyboard) lines.keyboardIndex = index
                onIndexChanged: if (holdsKeyboard) lines.keyboardIndex = index
                onQuantityChanged: if (!holdsKeyboard) root.body.follow(row)
                Keys.onUpPressed: root.goTo(index - 1)
                Keys.onDownPressed: root.goTo(index + 1)
            }
        }
    }
    Nodata {
        id: empty
        visible: rows.count === 0
        width: parent.width
        height: image ? implicitHeight : 96
        text: qsTr("noitemsadded")
    }
}
