pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// What the product is good for, in four slides.
Item {
    CarouselSlider {
        id: slides
        anchors.fill: parent
        model: [
            { title: qsTr("slidesales"), text: qsTr("slidesalestext"), image: "assets/images/slide_sales.svg" },
            { title: qsTr("slidecounter"), text: qsTr("slidecountertext"), image: "assets/images/slide_counter.svg" },
            { title: qsTr("slidebilling"), text: qsTr("slidebillingtext"), image: "assets/images/slide_billing.svg" },
            { title: qsTr("slideretail"), text: qsTr("slideretailtext"), image: "assets/images/slide_retail.svg" },
        ]

        delegate: ColumnLayout {
            id: slide

            required property var modelData

            width: slides.width
            height: slides.height
            spacing: Theme.Tight

            Regular {
                Layout.fillWidth: true
                text: slide.modelData.title
                size: Theme.Heading
                fontWeight: Font.Medium
            }
            Regular {
                Layout.fillWidth: true
                Layout.leftMargin: Theme.Near
                Layout.rightMargin: Theme.Near
                text: slide.modelData.text
                size: Theme.Small
                fontWeight: Font.Medium
                opacity: 0.6
            }
            Picture {
                Layout.fillWidth: true
                Layout.fillHeight: true
                Layout.topMargin: Theme.Close
                Layout.bottomMargin: Theme.Far
                image: slide.modelData.image
                cover: false
                fallbackIcon: ""
            }
        }
    }

    CarouselDots {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: Theme.Close }
        count: slides.count
        current: slides.currentIndex
    }
}
