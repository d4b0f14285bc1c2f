import QtQuick
import Quorvan.Business
import Quorvan.Components
import Quorvan.Core
import Quorvan.Home
import Quorvan.Navigation

// A page of the selected business, under its header. What is put inside is seen once the business can be worked in.
FocusScope {
    default property alias content: content.data

    HomeState { id: home }
    Rectangle { anchors.fill: parent; color: Theme.page }
    BusinessHeader { id: header; width: parent.width; home: home }

    FocusScope {
        id: content
        anchors { fill: parent; topMargin: header.height }
        visible: home.body === HomeState.Content
        focus: visible
    }
    Loader {
        anchors.fill: content
        source: home.body === HomeState.Waiting ? "ShimmerInvoice.qml" : ""
    }
    Icon { // the main screen's notice says what is missing, and offers to try again
        anchors.centerIn: content
        visible: home.body === HomeState.NoRights || home.body === HomeState.NoBusiness
        name: home.body === HomeState.NoRights ? "cloud_off" : "storefront"
        size: 64
        color: Theme.divider
    }
    NothingGranted {
        anchors.centerIn: content
        width: Math.min(content.width - 2 * Theme.Far, 420)
        visible: home.body === HomeState.NothingGranted
    }
    EmbeddedPage {
        id: review
        anchors.fill: content
        visible: home.body === HomeState.UnderReview
        focus: visible
        name: "BusinessUnderReview"
        properties: ({business: Business.selectedBusiness})

        Binding { target: review.item; property: "business"; value: Business.selectedBusiness }
    }
}
