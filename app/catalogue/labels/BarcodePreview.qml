pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation

// Shows each product's label once, as it will come off the chosen roll.
FocusScope {
    property alias labels: labelPreview.labels

    LabelPreview { id: labelPreview }

    Rectangle { anchors.fill: parent; color: Theme.page }
    ColumnLayout {
        anchors.fill: parent
        spacing: 0

        CustomAppBar {
            Layout.fillWidth: true
            title: qsTr("labelpreview")
            backbuttonshowintablet: true
            leading: CustomBackButton { showOnDesktop: PanelPageScope.pushed }
        }
        RollChoice { Layout.margins: Theme.Apart; Layout.topMargin: 0; preview: labelPreview }
        GridView {
            id: grid

            readonly property real pixelsPerMm: Math.min(6, (width - 2 * Theme.Apart) / labelPreview.roll.width)

            Layout.fillWidth: true
            Layout.fillHeight: true
            cellWidth: Math.floor(width / Math.max(1, Math.floor(width / (labelPreview.roll.width * pixelsPerMm + Theme.Far))))
            cellHeight: labelPreview.roll.height * pixelsPerMm + 48
            clip: true
            focus: true // not on "Print", where an Enter too many would use up labels
            activeFocusOnTab: true
            boundsBehavior: Flickable.StopAtBounds
            model: labelPreview.labels
            delegate: LabelTile { width: grid.cellWidth; preview: labelPreview; pixelsPerMm: grid.pixelsPerMm }
            T.ScrollBar.vertical: Scrollbar {}
        }
        LabelPrintBar { preview: labelPreview }
    }
}
