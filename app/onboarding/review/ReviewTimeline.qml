import QtQuick
import Quorvan.Onboarding

// From the registration to the first bill, or to the suspension.
Column {
    id: root

    required property bool isSuspended

    ReviewStep { status: BusinessReview.Done; title: qsTr("stepsubmitted"); description: qsTr("stepsubmitteddesc") }
    ReviewStep {
        status: BusinessReview.Active
        isSuspended: root.isSuspended
        isLast: root.isSuspended
        title: root.isSuspended ? qsTr("stepsuspended") : qsTr("stepverification")
        description: root.isSuspended ? qsTr("stepsuspendeddesc") : qsTr("stepverificationdesc")
    }
    ReviewStep {
        visible: !root.isSuspended
        status: BusinessReview.Pending
        isLast: true
        title: qsTr("steplive")
        description: qsTr("steplivedesc")
    }
}
