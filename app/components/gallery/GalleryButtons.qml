import QtQuick
import Quorvan.Core
import Quorvan.Components

GallerySection {
    title: "Buttons and boxes"

    MyButton { text: "MyButton" }
    MyButton { text: "Disabled"; enabled: false }
    MyButton { text: "Cancel"; color: Theme.page; bordercolor: Theme.line }
    MyButton { text: "Delete"; color: Theme.danger }
    MyButton { text: "Add item"; iconName: "add"; isiconfirst: true }
    MyButton { text: "A long label shrinks beside its icon"; iconName: "arrow_forward"; width: 200 }
    MyButton { text: "A long label alone wraps freely"; width: 180; textsize: Theme.Body }
    MyButton { text: "भुगतान लें"; height: 40; textsize: Theme.Body }
    ElevetedButtonGradient { text: "Sign in"; width: 200 }

    IconButton { iconName: "print"; text: "Print" }
    IconButton { iconName: "add"; text: "Add"; color: Theme.primaryColor; iconColor: Theme.textOn(color) }
    RoundedConatiner { color: Theme.primaryColor; contentItem: Profiletext { text: "as"; color: Theme.textOn(Theme.primaryColor) } }
    SimpleContainer {
        width: 160
        padding: Theme.Near
        radius: Theme.BoxRadius
        bordercolor: Theme.line
        contentItem: Regular { text: "SimpleContainer" }
    }

    InvoiceButtonTheme { title: "Next"; subtitle: "Add packaging"; width: 260 }

    DotedContainer { iconName: "cloud_upload"; title: "Tap to upload photo"; subtitle: "PNG or JPG (max size 2MB)"; width: 260 }
    DotedContainer { width: 100; height: 100; radius: 4; iconName: "cloud_upload"; iconSize: 16; title: "Award photo" }
    DotedContainer { width: 140; height: 100; svg: "assets/svg/staricon.svg"; title: "With a picture" }
    DotedContainer {
        width: 200
        height: 100
        title: "Under the preview"
        child: Picture { anchors.fill: parent; radius: Theme.BoxRadius; image: "assets/images/slide_sales.svg" }
    }
    Item {
        width: 200
        height: 100
        DashedBorder { anchors.fill: parent; color: Theme.accent }
        Regular { text: "DashedBorder"; anchors.centerIn: parent }
    }
    DotedDivider { width: 300 }
    DotedDivider { width: 300; leftPadding: 0; color: Theme.accent }
}
