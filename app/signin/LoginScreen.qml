pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Templates as T
import Quorvan.Signin
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation

// The sign-in page; in a wide window it takes the left half.
FocusScope {
    id: root

    Keys.onBackPressed: event => { if (!event.isAutoRepeat) Qt.exit(0) }

    Rectangle {
        anchors.fill: parent
        color: Theme.page
    }

    CustomAppBar {
        id: bar
        width: page.width
        // Each language in its own words, for whoever can't read the present one.
        actions: Repeater {
            model: Object.keys(Texts.languages)

            TextLink {
                required property string modelData

                visible: modelData !== Texts.currentLang
                text: Texts.languages[modelData]
                onClicked: {
                    Texts.changeLanguage(modelData)
                    form.goToField()
                }
            }
        }
    }
    Flickable {
        id: page
        anchors { top: bar.bottom; bottom: parent.bottom }
        width: Responsive.isMobile ? root.width : root.width / 2
        contentHeight: column.height
        boundsBehavior: Flickable.StopAtBounds
        clip: true
        T.ScrollBar.vertical: Scrollbar {}

        Column {
            id: column
            anchors.horizontalCenter: parent.horizontalCenter
            width: Math.min(page.width - 20, 640)
            spacing: Theme.Near
            bottomPadding: Theme.Near

            LoginSlides {
                width: parent.width
                height: Math.min(340, page.height - form.height - column.spacing - column.bottomPadding)
                visible: height >= 150 // they give way to the form
            }
            LoginForm { id: form; x: (parent.width - width) / 2; width: Math.min(parent.width, 440) }
        }
    }

    RightPanel {
        visible: !Responsive.isMobile
        anchors { left: page.right; right: parent.right; top: parent.top; bottom: parent.bottom }
    }
}
