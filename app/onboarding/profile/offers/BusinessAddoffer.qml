import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Onboarding

// An offer is written here. The server has no place for one yet, so the button at the end does nothing.
ProfilePage {
    title: qsTr("offereditor")
    ThisPage.unsaved: titleController.length + descriptionController.length + discountController.length > 0

    BusinessAddofferState { id: offer }

    HeadingTextFormField { id: titleController; Layout.fillWidth: true; focus: true; hint: qsTr("offertitle") }
    HeadingTextFormField { id: descriptionController; Layout.fillWidth: true; hint: qsTr("offerdescription") }
    Zorvik_Dropdown {
        Layout.fillWidth: true
        Layout.topMargin: Theme.Tight
        items: offer.discountTypes
        itemLabel: key => qsTr(key)
        selectedItem: offer.discountType
        onChanged: key => offer.discountType = key
    }
    HeadingTextFormField {
        id: discountController
        Layout.fillWidth: true
        visible: offer.hasDiscount
        headingtext: qsTr("offerdiscount")
        hint: headingtext
    }
    GridLayout {
        columns: 2
        columnSpacing: Theme.Near
        rowSpacing: Theme.Near

        MomentField { heading: qsTr("offerstartdate"); text: offer.startDate; iconName: "calendar_today"; onClicked: offer.pickStartDate() }
        MomentField { heading: qsTr("offerstarttime"); text: offer.startTime; iconName: "access_time"; onClicked: offer.pickStartTime() }
        MomentField { heading: qsTr("offerenddate"); text: offer.endDate; iconName: "calendar_today"; onClicked: offer.pickEndDate() }
        MomentField { heading: qsTr("offerendtime"); text: offer.endTime; iconName: "access_time"; onClicked: offer.pickEndTime() }
    }
    UploadBox {
        id: banner
        Layout.fillWidth: true
        Layout.topMargin: Theme.Tight
        implicitHeight: 180
        iconColor: Theme.accent
        title: qsTr("uploadbanner")
        subtitle: qsTr("uploadbannerhint")
        onClicked: offer.pickBannerImage()

        child: Picture {
            id: picture
            anchors.fill: parent
            visible: file !== ""
            file: offer.bannerImage
            radius: Theme.BoxRadius
            fallbackIcon: ""

            Icon {
                anchors.centerIn: parent
                visible: picture.status === Image.Error
                name: "broken_image"
                size: 60
                color: Theme.danger
            }
        }
    }
    RemoveCross {
        Layout.alignment: Qt.AlignRight
        visible: offer.bannerImage !== ""
        onClicked: { banner.forceActiveFocus(); offer.bannerImage = "" }
    }
    MyButton { Layout.fillWidth: true; radius: height / 2; text: qsTr("offereditor") }
}
