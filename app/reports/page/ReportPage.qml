pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Reports

// The sale, purchase or sale return report of the selected business, up to a day that the user picks.
FocusScope {
    id: root

    property alias pageType: page.pageType
    readonly property bool isLoading: page.report.state === Report.Loading
    readonly property bool isLoaded: page.report.state === Report.Loaded

    Component.onCompleted: page.fetchReport()
    Keys.onPressed: event => scrollbar.take(event)

    ReportPageState { id: page }

    Rectangle { anchors.fill: parent; color: Theme.page }
    CustomAppBar {
        id: bar
        width: parent.width
        title: page.title
        backbuttonshowintablet: true
        leading: CustomBackButton { showOnDesktop: true }
        actions: RefreshButton { busy: root.isLoading; onClicked: page.fetchReport() }
    }
    Flickable {
        anchors { fill: parent; topMargin: bar.height }
        contentHeight: content.height + Theme.Apart
        boundsBehavior: Flickable.StopAtBounds
        clip: true
        T.ScrollBar.vertical: Scrollbar { id: scrollbar }

        Column {
            id: content
            x: Math.max(Theme.Apart, Math.round((root.width - 760) / 2))
            width: root.width - 2 * x
            spacing: Theme.Apart

            PeriodHeader { width: parent.width; page: page }
            PeriodChips { width: parent.width; tabs: page.tabs }
            Repeater {
                id: parts
                model: page.body

                ReportSection {
                    required property var modelData

                    width: content.width
                    part: modelData
                }
            }
            Item {
                width: parent.width
                height: 280
                visible: parts.count === 0

                Loading { anchors.centerIn: parent; size: 40; visible: root.isLoading }
                LoadFailed {
                    anchors.centerIn: parent
                    width: parent.width
                    visible: !root.isLoading && !root.isLoaded
                    reason: page.report.failure
                    onRetried: page.fetchReport()
                }
                ColumnLayout {
                    anchors.centerIn: parent
                    width: parent.width
                    visible: root.isLoaded
                    spacing: Theme.Near

                    Icon { Layout.alignment: Qt.AlignHCenter; name: "bar_chart"; size: 48; color: Theme.muted }
                    Regular { Layout.fillWidth: true; text: page.emptyText; color: Theme.muted }
                }
            }
        }
    }
}
