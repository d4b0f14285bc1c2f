pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant
import Quorvan.Stock

// A dish with the guest's unsent portions of it, in the menu or in his order.
T.AbstractButton {
    id: root

    required property OrderWatch order
    required property dishKey dish
    property bool isOnMenu: true // there a click on the row is one more
    property bool isMarked: false // Enter in the search field adds it
    readonly property orderLine line: watch.line
    readonly property bool isPicked: line.qty > 0
    signal added
    signal keyboardReturned

    function add() {
        order.addOne(dish)
        added()
    }

    function step(by) {
        if (line.qty + by <= 0) {
            DoubleClick.dropRest()
            letGo()
        }
        order.changeQty(dish, by)
    }

    // Where no more may come, a first digit must not take away what the next ones could not bring back.
    function type(count) { if (count === 0 || order.takesMore()) step(count - line.qty) }

    // Before its field goes, which the next digit must not reach.
    function letGo() { if (KeyboardFocus.isWithin(root)) keyboardReturned() }

    implicitHeight: 72
    leftPadding: Theme.Close
    rightPadding: Theme.Close
    focusPolicy: Qt.NoFocus
    hoverEnabled: isOnMenu
    Accessible.name: line.name
    onClicked: if (isOnMenu) add()
    onIsPickedChanged: if (!isPicked) letGo()

    DishWatch { id: watch; guestId: root.order.guestId; dish: root.dish }

    background: Rectangle {
        radius: Theme.ButtonRadius
        color: Qt.alpha(Theme.accent, (root.isPicked ? 0.07 : 0) + (root.isOnMenu && root.down ? 0.1 : root.hovered ? 0.04 : 0))
        border.width: root.isMarked ? 3 : 1
        border.color: Qt.alpha(Theme.accent, root.isPicked || root.isMarked ? 1 : 0.25)
    }
    contentItem: RowLayout {
        spacing: 10

        DishPicture { visible: root.isOnMenu && root.width >= 270; image: root.isOnMenu ? root.line.picture : "" }
        ColumnLayout {
            spacing: 2

            Regular {
                Layout.fillWidth: true
                text: root.line.name
                fontWeight: Font.Bold
                start: true
                lines: 2
                wrapMode: Text.Wrap
            }
            Row {
                spacing: 6

                FoodMark { anchors.verticalCenter: parent.verticalCenter; foodType: root.line.foodType }
                Semibold { text: root.isOnMenu ? root.line.priceText : root.line.totalText; color: Theme.accent }
            }
        }
        Portions {
            Layout.fillHeight: true
            line: root.line
            movable: root.order.hasCompany
            isOnMenu: root.isOnMenu
            onAdded: root.add()
            onStepped: by => root.step(by)
            onTyped: count => root.type(count)
            onMoved: { root.letGo(); root.order.openMoveItem(root.dish) }
            onAccepted: root.keyboardReturned()
            onRefused: root.order.refuseQty(root.dish)
        }
    }

    // A click that just misses "one less" must not be one more.
    component Portions: MouseArea {
        id: portions

        required property orderLine line
        required property bool movable
        required property bool isOnMenu
        readonly property bool isPicked: line.qty > 0
        property bool hasStepper: false // made when it is first needed
        signal added
        signal stepped(int by)
        signal typed(int count)
        signal moved
        signal accepted
        signal refused

        implicitWidth: 108
        onIsPickedChanged: if (isPicked) hasStepper = true
        Component.onCompleted: hasStepper = isPicked

        AddButton {
            id: more
            x: parent.width - width
            y: portions.movable ? 8 : 19 // as the stepper lies, over its link
            z: 1
            visible: portions.isOnMenu
            counts: portions.isPicked
            focusPolicy: Qt.NoFocus
            onClicked: portions.added()
        }
        Repeater {
            model: portions.hasStepper ? 1 : 0

            DishStepper {
                anchors.fill: parent
                visible: portions.isPicked
                plus: portions.isOnMenu ? more : null
                line: portions.line
                movable: portions.movable
                onStepped: by => portions.stepped(by)
                onTyped: count => portions.typed(count)
                onMoved: portions.moved()
                onAccepted: portions.accepted()
                onRefused: portions.refused()
            }
        }
    }
}
