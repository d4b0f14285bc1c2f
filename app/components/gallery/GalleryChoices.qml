import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

GallerySection {
    title: "Choices and the app bar"

    CustomeCheckbox { label: "With tax"; onChanged: on => value = on }
    CustomeCheckbox { label: "Ticked"; value: true }
    CustomeCheckbox { label: "Disabled"; value: true; enabled: false }
    CustomToggleSwitch { text: "Off"; onChanged: on => value = on }
    CustomToggleSwitch { text: "On"; value: true; onChanged: on => value = on }
    StarRating { rating: 3.5; onRated: stars => rating = stars }
    Column {
        width: Math.min(parent.width, 600)
        spacing: Theme.Close

        AudioPlayerBanner { width: parent.width; isPlaying: true; position: 4000; duration: 10000 }
        CustomAppBar {
            width: parent.width
            title: "CustomAppBar"
            leading: CustomBackButton {}
            actions: [IconButton { iconName: "search"; text: "Search" }, IconButton { iconName: "more_vert"; text: "More" }]
        }
        CustomAppBar { width: parent.width; title: "A centred title"; title_center: true }
        FootBar { width: parent.width; isLined: true; MyButton { Layout.fillWidth: true; text: "FootBar" } }
        CustomBackButton { showOnDesktop: true }
    }
}
