import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Account
import Quorvan.Business
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Onboarding

// Greets who is about to register a business.
FocusScope {
    id: root

    property int pageType // always the point of sale
    property bool showLogout: false // it stands in for a home

    function start() {
        if (PanelNavigationProvider.holds("InvoiceRegistrer")) return // in a wide window it lies beside the arrow
        PanelNavigationProvider.push("InvoiceRegistrer", {pageType: PageType.POS, pageName: PageName.BusinessAdd})
    }

    Keys.onReturnPressed: event => { if (!event.isAutoRepeat) start() }
    Keys.onEnterPressed: event => { if (!event.isAutoRepeat) start() }

    Rectangle { anchors.fill: parent; color: Theme.page }
    CustomAppBar {
        id: bar
        width: parent.width
        title: qsTr("business")
        title_center: true
        showsBackBox: !root.showLogout
        backbuttonshowintablet: PanelPageScope.pushed
        leading: CustomBackButton { visible: !root.showLogout; showOnDesktop: true }
        actions: [
            AccountButton { visible: root.showLogout },
            LogoutButton { visible: root.showLogout }
        ]
    }
    Flickable {
        id: body
        anchors { top: bar.bottom; bottom: foot.top }
        width: parent.width
        contentHeight: column.height + 2 * Theme.Apart
        boundsBehavior: Flickable.StopAtBounds
        clip: true
        T.ScrollBar.vertical: Scrollbar {}

        ColumnLayout {
            id: column
            x: (body.width - width) / 2
            y: Theme.Apart
            width: foot.room
            spacing: Theme.Far

            Semibold { text: qsTr("welcome"); size: Theme.Title; color: Theme.accent }
            Semibold {
                Layout.fillWidth: true
                Layout.topMargin: -Theme.Apart
                text: qsTr("yourbusiness\nstartshere")
                size: 40
                start: true
            }
            FeatureItem { icon: "assets/svg/smartinvoice.svg"; title: qsTr("smartinvoice"); subtitle: qsTr("generatebills") }
            FeatureItem { icon: "assets/svg/grothtrack.svg"; title: qsTr("growthtracking"); subtitle: qsTr("realtime") }
            FeatureItem { icon: "assets/svg/secureledger.svg"; title: qsTr("secureledger"); subtitle: qsTr("encrypted") }
        }
    }
    FootBar {
        id: foot
        anchors.bottom: parent.bottom
        width: parent.width
        columnWidth: 560

        InvoiceButtonTheme {
            title: qsTr("startnow")
            titleSize: Theme.Title
            titleWeight: Font.DemiBold
            titleColor: Theme.text
            onClicked: root.start()
        }
    }
}
