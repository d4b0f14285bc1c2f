pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Account
import Quorvan.Components
import Quorvan.Core

// Shown in place of everything by a version that may no longer be used.
FocusScope {
    id: root

    property bool browserWasAsked

    Keys.onBackPressed: event => { if (!event.isAutoRepeat) Qt.exit(0) }

    Rectangle {
        anchors.fill: parent
        color: Theme.page
    }

    ColumnLayout {
        anchors { top: parent.top; bottom: parent.bottom; horizontalCenter: parent.horizontalCenter }
        width: Math.min(parent.width - 40, 560)
        spacing: 0

        Flickable {
            Layout.fillWidth: true
            Layout.fillHeight: true
            contentHeight: news.implicitHeight
            boundsBehavior: Flickable.StopAtBounds
            clip: true
            T.ScrollBar.vertical: Scrollbar {}

            ColumnLayout {
                id: news
                width: parent.width
                spacing: Theme.Near

                RoundedConatiner {
                    Layout.topMargin: 40
                    Layout.bottomMargin: Theme.Near
                    Layout.alignment: Qt.AlignHCenter
                    size: 100
                    enabled: false
                    opacity: 1
                    color: Theme.primaryColor

                    Picture {
                        anchors.centerIn: parent
                        width: 48
                        height: 48
                        image: "assets/svg/rocketnew.svg"
                        cover: false
                    }
                }
                Semibold {
                    Layout.fillWidth: true
                    text: AuthProvider.forceUpdate.title || qsTr("updaterequired")
                    size: 22
                    color: Theme.accent
                }
                Regular {
                    Layout.fillWidth: true
                    text: AuthProvider.forceUpdate.subTitle || qsTr("updaterequiredwhy")
                    color: Theme.muted
                }
                Semibold {
                    Layout.fillWidth: true
                    Layout.topMargin: Theme.Apart
                    visible: notes.count > 0
                    text: qsTr("keyimprovements")
                    size: Theme.Title
                    start: true
                }
                Repeater {
                    id: notes
                    model: AuthProvider.forceUpdate.releaseNotes

                    RowLayout {
                        id: note

                        required property string modelData

                        spacing: Theme.Close

                        Picture {
                            Layout.alignment: Qt.AlignTop
                            Layout.topMargin: 3
                            Layout.preferredWidth: 14
                            Layout.preferredHeight: 14
                            image: "assets/svg/staricon.svg"
                            cover: false
                        }
                        Semibold {
                            Layout.fillWidth: true
                            text: note.modelData
                            color: Theme.muted
                            start: true
                        }
                    }
                }
            }
        }

        RowLayout {
            Layout.topMargin: Theme.Close

            Regular {
                Layout.fillWidth: true
                text: Texts.fill(qsTr("yourversion"), { version: AuthProvider.forceUpdate.appVersion })
                size: 13
                color: Theme.muted
                start: true
            }
            Semibold {
                visible: AuthProvider.forceUpdate.currentVersion !== ""
                text: Texts.fill(qsTr("updateto"), { version: AuthProvider.forceUpdate.currentVersion })
                size: 13
                color: Theme.accent
            }
        }
        MyButton {
            Layout.fillWidth: true
            Layout.topMargin: 10
            focus: true
            text: qsTr("upgradenow")
            radius: Theme.BoxRadius
            onClicked: {
                Deployment.open("downloadPage")
                root.browserWasAsked = true // whether one opened is not always known
            }
        }
        Regular {
            Layout.fillWidth: true
            Layout.topMargin: Theme.Close
            visible: root.browserWasAsked
            text: qsTr("updateaddress")
        }
        CopyableText {
            Layout.alignment: Qt.AlignHCenter
            Layout.maximumWidth: parent.width
            visible: root.browserWasAsked
            text: Deployment.text("downloadPage")
            color: Theme.accent
        }
        OutlineButton {
            Layout.fillWidth: true
            Layout.topMargin: Theme.Close
            text: qsTr("exit")
            onClicked: Qt.exit(0)
        }
        Regular {
            Layout.fillWidth: true
            Layout.topMargin: Theme.Close
            Layout.bottomMargin: 10
            text: qsTr("updatemandatory")
            color: Theme.muted
        }
    }
}
