import Quorvan.Home

// The home of the till: quick actions, parties with open bills, and the recent bills.
BusinessFrame {
    property bool isRoot: true // as its opener says; the header sees where the page lies

    DashboardList { anchors.fill: parent; focus: true }
}
