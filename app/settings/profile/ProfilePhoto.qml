import Quorvan.Components

// The user's photo, which opens large.
EditablePicture {
    fallbackIcon: "person"
    viewText: qsTr("viewphoto")
    editText: qsTr("changephoto")
    onView: {
        if (file) AppRoutes.gotoPictureView(false, [], [file])
        else AppRoutes.gotoPictureView(true, [], [], [image])
    }
}
