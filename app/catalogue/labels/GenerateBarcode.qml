pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation

// The goods that are ticked for labels, and the copies of each. Enter goes from count to count, then on.
FocusScope {
    id: root

    property int businessId // the ticks are always those of the selected business

    function goOnFrom(row) {
        if (row + 1 === list.count) return choice.proceed()
        list.currentIndex = row + 1
        list.currentItem.forceActiveFocus()
    }

    LabelChoice { id: choice }

    Rectangle { anchors.fill: parent; color: Theme.page }
    ColumnLayout {
        anchors.fill: parent
        spacing: 0

        CustomAppBar {
            Layout.fillWidth: true
            title: qsTr("genbar")
            backbuttonshowintablet: true
            leading: CustomBackButton { showOnDesktop: PanelPageScope.pushed }
        }
        Regular {
            Layout.fillWidth: true
            Layout.margins: Theme.Apart
            Layout.topMargin: 0
            visible: text !== ""
            text: choice.failure
            color: Theme.textIn(Theme.danger, Theme.page)
            start: true
        }
        ListView {
            id: list
            Layout.fillWidth: true
            Layout.fillHeight: true
            focus: true
            clip: true
            spacing: Theme.Close
            bottomMargin: Theme.Close
            highlightMoveDuration: 0
            boundsBehavior: Flickable.StopAtBounds
            model: choice.labels
            delegate: LabelCard {
                required property int index

                width: list.width
                onActiveFocusChanged: if (activeFocus && index >= 0) list.currentIndex = index
                onAccepted: root.goOnFrom(index)
            }
            T.ScrollBar.vertical: Scrollbar {}

            Nodata { anchors.centerIn: parent; width: parent.width; visible: list.count === 0; text: qsTr("nolabelgoods") }
        }
        FootBar {
            shown: list.count > 0
            isLined: true
            columnWidth: width

            InvoiceButtonTheme {
                title: Texts.fill(qsTr("labelcount"), {count: choice.count})
                subtitle: qsTr("labelpreview")
                onClicked: choice.proceed()
            }
        }
    }
}
