import QtQuick
import Quorvan.Components
import Quorvan.Core

GallerySection {
    title: "Pictures, waiting and nothing to show"

    Avatar { name: "Asha Verma"; color: Theme.userColor(7) }
    Avatar { name: "Ravi"; image: "assets/app_icon.svg" }
    Roundedimage { image: "assets/app_icon.svg"; size: 60 }
    Roundedimage { image: "null" }
    Roundedsvgimg { image: "assets/svg/nodataimg.svg"; size: 60; imageheight: 40 }
    Picture { image: "assets/app_icon.svg"; width: 120; height: 60; radius: Theme.BoxRadius }
    Picture { image: "assets/missing.png"; width: 120; height: 60; radius: Theme.BoxRadius }

    Loading {}
    Loading { size: 20 }
    DotsLoadingIndicator {}
    Shimmer {
        width: 280
        height: 180
        isLoading: true
    }
    Nodata { width: 160; text: "No bills yet"; image: "assets/svg/nodataimg.svg" }
    Nodata {}

    AppHorizontalAnimation { Regular { text: "AppHorizontalAnimation" } }
    AppStaggerAnimation { position: 1; Regular { text: "AppStaggerAnimation" } }

    Column {
        width: 260
        spacing: Theme.Close

        CarouselSlider {
            id: slides
            width: parent.width
            height: 100
            model: ["First slide", "Second slide", "Third slide"]
            delegate: Regular {
                required property string modelData
                width: PathView.view.width
                text: modelData
                size: Theme.Heading
            }
        }
        CarouselDots { anchors.horizontalCenter: parent.horizontalCenter; count: slides.count; current: slides.currentIndex }
    }
}
