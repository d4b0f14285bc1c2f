import QtQuick

// Stands in for its content while that is loading: rows of grey shapes with a light passing over them.
Item {
    id: root

    property bool isLoading: false
    default property alias content: content.data

    Item {
        id: content
        anchors.fill: parent
        visible: !root.isLoading
    }
    Loader {
        anchors.fill: parent
        active: root.isLoading
        sourceComponent: ShimmerRows {}
    }
}
