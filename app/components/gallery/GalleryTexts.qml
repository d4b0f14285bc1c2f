import QtQuick
import Quorvan.Components
import Quorvan.Core

GallerySection {
    title: "Texts and icons"

    Regular { text: "Regular" }
    Regular { text: "Regular, weight 600"; fontWeight: 600 }
    Regular { text: "Regular, cut after one line with an ellipsis"; lines: 1; width: 200; start: true }
    Regular { text: "Wraps freely when it is given a width and no number of lines"; width: 200 }
    Regular { text: "<b>Plain</b> & simple"; color: Theme.muted }
    Regular { text: "कुल राशि ₹ 1,250.00"; size: Theme.Title }
    Semibold { text: "Semibold ₹ 1,250.00"; size: Theme.Title }
    PoppinsText { text: "PoppinsText, dimmed"; opacity: 0.6 }
    Profiletext { text: "Profiletext" }
    PopinsTextThin { text: "PopinsTextThin" }
    FormNote { text: "FormNote, about the fields of a form" }
    CopyableText { text: "CopyableText INV-2041" }
    HighlightedText { label: "Paneer Tikka"; query: "TIK"; width: 120 }

    Repeater {
        model: ["arrow_back", "search", "close", "print", "delete", "star", "check_circle"]
        Icon { required property string modelData; name: modelData }
    }
}
