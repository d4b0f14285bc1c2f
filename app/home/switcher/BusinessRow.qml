import QtQuick
import QtQuick.Layouts
import Quorvan.Business
import Quorvan.Components
import Quorvan.Core

// One business to choose.
SimpleContainer {
    id: root

    required property var business
    required property string phone
    property bool marked: false // by the keyboard

    readonly property bool isSelected: business.businessId === Business.selectedBusiness.businessId
    readonly property var standing: [
        {word: "", color: Theme.text},
        {word: qsTr("businessactive"), color: Theme.accent},
        {word: qsTr("businessunderreview"), color: Theme.textIn(Theme.pending, Theme.page)},
        {word: qsTr("businesssuspended"), color: Theme.textIn(Theme.alert, Theme.page)}
    ][business.status] ?? {word: "", color: Theme.text}

    padding: Theme.Near
    focusPolicy: Qt.NoFocus
    text: business.bussinessName

    background: Rectangle {
        radius: Theme.BoxRadius
        color: Theme.touched(root.isSelected ? Qt.tint(Theme.page, Qt.alpha(Theme.accent, 0.08))
                                             : Theme.filled,
                             root.hovered || root.marked, root.down)
        border.width: root.isSelected ? 2 : 1
        border.color: root.isSelected ? Theme.accent : root.marked ? Theme.muted : "transparent"
    }
    contentItem: RowLayout {
        spacing: Theme.Near

        Avatar { size: 44; color: Theme.userColor(root.business.businessId); name: root.text; image: root.business.bussinessLogo }
        ColumnLayout {
            spacing: 0

            Semibold { Layout.fillWidth: true; text: root.text; size: 15; start: true; lines: 1 }
            Regular { visible: root.phone !== ""; text: root.phone; size: Theme.Small; color: Theme.muted }
            Regular { visible: root.phone !== ""; text: root.standing.word; size: Theme.Small; color: root.standing.color }
        }
        Icon { visible: root.isSelected; name: "check_circle"; size: 22; color: Theme.accent }
    }
}
