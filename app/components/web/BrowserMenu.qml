import QtQuick
import Quorvan.Components

// Three dots, and behind them the way to the browser.
IconButton {
    id: root

    signal chosen

    iconName: "more_vert"
    text: qsTr("moreactions")
    onClicked: menu.open()

    FieldPopup {
        id: menu
        x: root.width - width
        width: 200
        height: entry.height + 2 * padding
        modal: true
        focus: true

        OfferRow {
            id: entry
            width: parent.width
            focus: true
            current: true
            text: qsTr("openinbrowser")
            Keys.onReturnPressed: event => { if (!event.isAutoRepeat) clicked() }
            Keys.onEnterPressed: event => { if (!event.isAutoRepeat) clicked() }
            onClicked: {
                menu.close()
                root.chosen()
            }
        }
    }
}
