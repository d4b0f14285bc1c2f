pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Stock

// Narrows a search to one menu label. A business without labels sees nothing of it.
Flickable {
    id: root

    required property StockSearch found
    readonly property bool isAwaited: MenuLabels.loading && !MenuLabels.wasLoaded

    function scrollTo(x) { contentX = Math.max(0, Math.min(contentWidth - width, x)) }

    visible: chips.count > 0 || isAwaited
    implicitHeight: 44
    contentWidth: row.width
    clip: true
    boundsBehavior: Flickable.StopAtBounds
    T.ScrollBar.horizontal: Scrollbar {}

    WheelHandler { onWheel: event => root.scrollTo(root.contentX - event.angleDelta.y - event.angleDelta.x) }
    Row {
        id: row
        y: 3
        leftPadding: Theme.Near
        rightPadding: Theme.Near
        spacing: 6

        Chip { labelId: 0; labelName: qsTr("all"); strip: root; found: root.found }
        Repeater {
            id: chips
            model: MenuLabels.model

            Chip { strip: root; found: root.found }
        }
        DotsLoadingIndicator { anchors.verticalCenter: parent.verticalCenter; visible: root.isAwaited; dotSize: 6 }
    }

    component Chip: MyButton {
        required property int labelId
        required property string labelName
        required property StockSearch found
        required property var strip
        readonly property bool isOn: found.menuLabelId === labelId

        implicitHeight: 32
        leftPadding: Theme.Apart
        rightPadding: Theme.Apart
        radius: height / 2
        focusPolicy: Qt.TabFocus
        color: isOn ? Theme.accent : Theme.page
        bordercolor: Theme.accent
        textColor: isOn ? Theme.textOn(color) : Theme.accent
        textsize: 13
        text: labelName
        onClicked: found.menuLabelId = labelId
        onActiveFocusChanged: if (activeFocus) strip.scrollTo(x + (width - strip.width) / 2)
    }
}
