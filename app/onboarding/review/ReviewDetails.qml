import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Onboarding

// What the support desk will ask for.
Rectangle {
    id: root

    required property BusinessReview review

    implicitHeight: rows.height
    radius: Theme.BoxRadius
    color: Qt.alpha(Theme.text, 0.04)

    Column {
        id: rows
        x: Theme.Near
        width: root.width - 2 * x

        Detail { label: qsTr("businessnamelabel"); value: root.review.business.bussinessName }
        Detail { label: qsTr("referenceidlabel"); value: root.review.business.businessId }
        Detail { label: qsTr("submittedonlabel"); value: root.review.submittedOn; visible: value !== "" }
    }

    component Detail: Item {
        id: detail

        property alias label: label.text
        property alias value: value.text

        width: parent.width
        height: row.height + 2 * Theme.Close

        Rectangle { visible: detail.y > 0; width: parent.width; height: 1; color: Qt.alpha(Theme.divider, 0.4) }
        RowLayout {
            id: row
            y: Theme.Close
            width: parent.width
            spacing: Theme.Near

            Regular { id: label; size: Theme.Small; color: Theme.muted }
            Regular { id: value; Layout.fillWidth: true; size: 13; fontWeight: Font.Bold; horizontalAlignment: Text.AlignRight }
        }
    }
}
