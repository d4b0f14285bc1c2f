import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Reports

// Up to which day the report goes.
SectionCard {
    id: root

    required property ReportPageState page

    contentItem: RowLayout {
        spacing: Theme.Near

        Icon { name: "calendar_month"; color: Theme.accent }
        ColumnLayout {
            spacing: 2

            Regular { Layout.fillWidth: true; text: root.page.periodLabel; size: Theme.Small; color: Theme.muted; start: true }
            Semibold { Layout.fillWidth: true; text: root.page.periodText; start: true }
        }
        MyButton {
            implicitHeight: 34
            rightPadding: Theme.Close
            text: qsTr("reportchange")
            textsize: Theme.Small
            iconName: "expand_more"
            onClicked: root.page.changePeriod()
        }
    }
}
