import QtQuick
import Quorvan.Components

GallerySection {
    title: "Lists from the server"

    GalleryList { title: "Loaded"; list: SampleLists.after(["rows"]) }
    GalleryList { title: "Loading"; list: SampleLists.after(["silence"]) }
    GalleryList { title: "Next page"; list: SampleLists.after(["page", "silence"]) }
    GalleryList { title: "Empty"; list: SampleLists.after(["none"]) }
    GalleryList { title: "Failed"; list: SampleLists.after(["failure"]) }
    GalleryList { title: "Reload failed"; list: SampleLists.after(["rows", "failure"]) }
}
