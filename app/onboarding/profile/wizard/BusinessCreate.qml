import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Onboarding

// The business profile, step by step. Only the page in sight exists: what was typed on it goes with it.
FocusScope {
    Component.onCompleted: BusinessProvider.firstContactName = ""

    Rectangle { anchors.fill: parent; color: Theme.page }
    CustomAppBar {
        id: bar
        width: parent.width
        title: qsTr(BusinessProvider.current.pageName)
        title_center: true
        backbuttonshowintablet: true
        leading: CustomBackButton { showOnDesktop: true }
        actions: [
            TextButton {
                visible: step.name === "BusinessSocialMedia"
                text: qsTr("skip")
                onClicked: RootNavigator.push("BusinessInfo")
            },
            TextButton {
                visible: step.name === "BusinessInfo"
                text: qsTr("exit")
                onClicked: {
                    const wouldHideIt = PanelPageScope.page?.layer === PanelPage.Covering
                    PanelNavigationProvider.push("NewInvoiceListing", {pageType: PageType.POS})
                    if (wouldHideIt) ThisPage.close()
                }
            }
        ]
    }
    EmbeddedPage {
        id: step
        anchors { top: bar.bottom; bottom: foot.top }
        width: parent.width
        focus: true
        name: BusinessProvider.current.page
    }
    WizardFoot {
        id: foot
        anchors.bottom: parent.bottom
        width: parent.width
    }

    component TextButton: MyButton {
        implicitHeight: 36
        color: Theme.page
        borderWidth: 0
        textColor: Theme.accent
        textsize: Theme.Body
    }
}
