import Quorvan.Components

// A line above what is there, which says what has not come.
NoticeBar {
    signal retried

    iconName: "cloud_off"
    action: qsTr("retry")
    onPressed: retried()
}
