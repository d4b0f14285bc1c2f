import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Business
import Quorvan.Components
import Quorvan.Core
import Quorvan.Onboarding
import Quorvan.Server

// Registers a business, or corrects the record of the one that it is given.
FocusScope {
    id: root

    property var business
    property int pageType // always the point of sale
    property int pageName // as its opener says; whether there is a business decides

    readonly property ListLoader categories: BusinessCategories.subChildCategories
    readonly property real columnWidth: Math.min(width - 2 * Theme.Apart, 560)

    Component.onCompleted: details.open(business)

    BusinessForm { id: details }
    Rectangle { anchors.fill: parent; color: Theme.page }
    CustomAppBar {
        id: bar
        width: parent.width
        title: qsTr("bd")
        backbuttonshowintablet: true
        leading: CustomBackButton { showOnDesktop: true }
    }
    RetryNotice {
        id: notice
        anchors.top: bar.bottom
        width: parent.width
        shown: root.categories.lastFailed || (details.isFilled && !root.categories.wasLoaded)
        busy: root.categories.loading
        text: qsTr("categoriesnotloaded")
        onRetried: root.categories.retry()
    }
    Loading { anchors.centerIn: parent; visible: !body.visible }
    Flickable {
        id: body
        anchors { top: notice.bottom; bottom: foot.top }
        width: parent.width
        visible: details.isFilled
        contentHeight: fields.height + Theme.Apart
        boundsBehavior: Flickable.StopAtBounds
        clip: true
        T.ScrollBar.vertical: Scrollbar {}

        BusinessFields {
            id: fields
            x: (body.width - width) / 2
            width: root.columnWidth
            details: details
            isFilled: details.isFilled
            onSubmitted: details.submit()
        }
    }
    FootBar {
        id: foot
        anchors.bottom: parent.bottom
        width: parent.width
        columnWidth: root.columnWidth
        shown: details.isFilled
        isLined: true

        Loading { Layout.alignment: Qt.AlignCenter; visible: details.isSaving; size: Theme.ButtonHeight }
        InvoiceButtonTheme {
            visible: !details.isSaving
            title: qsTr("businessprofileedit")
            subtitle: qsTr("saveandcontinue")
            onClicked: fields.submit()
        }
    }
}
