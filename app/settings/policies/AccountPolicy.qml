import Quorvan.Core
import Quorvan.Settings

// The documents on the web site.
ColumnPage {
    title: qsTr("compliance")
    margin: Theme.Close
    spacing: Theme.Tight

    PolicyRow { position: 0; text: qsTr("terms"); iconName: "gavel"; path: "terms-and-condition" }
    PolicyRow { position: 1; text: qsTr("refund"); iconName: "assignment_return"; path: "refund-policy" }
    PolicyRow { position: 2; text: qsTr("contactus"); iconName: "call"; path: "contact-us" }
    PolicyRow { position: 3; text: qsTr("aboutus"); iconName: "business"; path: "about-us"; isLast: true }
}
