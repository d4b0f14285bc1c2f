pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs
import Quorvan.Media

// A label is typed here, over the whole window. Escape leaves it as it was. A click on a control leaves the
// keyboard in the text.
T.Popup {
    id: root

    required property Item owner
    readonly property bool isOwnerInSight: owner.visible

    function edit(edits, label) {
        draft.begin(edits, label)
        open()
        input.cursorPosition = input.length
        input.forceActiveFocus()
    }

    parent: owner.Window.contentItem
    z: (Sheet.sheet?.order ?? 0) + 0.5 // over its own sheet, under later ones
    width: owner.Window.width
    height: owner.Window.height
    padding: Theme.Close
    modal: true
    focus: true
    closePolicy: T.Popup.CloseOnEscape
    background: Rectangle { color: MediaLook.curtain }
    onVisibleChanged: DoubleClick.dropRest()
    onIsOwnerInSightChanged: close()
    onClosed: KeyboardFocus.released()

    // A sheet that came between leaves the keyboard with the page beneath.
    Connections {
        target: root.owner
        enabled: root.opened
        function onActiveFocusChanged() { if (root.owner.activeFocus) takingBack.start() }
    }
    Timer { id: takingBack; interval: 0; onTriggered: if (root.opened) input.forceActiveFocus() }
    LabelDraft { id: draft }
    ColumnLayout {
        anchors.fill: parent

        RowLayout {
            RoundedConatiner {
                size: 44
                color: "transparent"
                focusPolicy: Qt.TabFocus
                text: qsTr("labelstyle")
                contentItem: Regular { text: draft.fontLabel; size: 18; fontWeight: 700; color: MediaLook.ink }
                onClicked: draft.nextFontStyle()
            }
            IconButton {
                size: 44
                focusPolicy: Qt.TabFocus
                iconName: draft.hasBackground ? "format_color_fill" : "format_color_text"
                iconColor: MediaLook.ink
                text: qsTr("labelbackground")
                onClicked: draft.hasBackground = !draft.hasBackground
            }
            Item { Layout.fillWidth: true }
            RoundedConatiner {
                size: 44
                horizontalPadding: Theme.Apart
                color: "transparent"
                text: qsTr("done")
                contentItem: Regular { text: qsTr("done"); size: Theme.Title; fontWeight: 600; color: MediaLook.chosen }
                onClicked: {
                    draft.done()
                    root.close()
                }
            }
        }
        RowLayout {
            SizeSlider { focusPolicy: Qt.TabFocus; value: draft.fontSize; onMoved: draft.fontSize = value }
            Item {
                id: stage
                Layout.fillWidth: true
                Layout.fillHeight: true

                Rectangle { anchors.fill: view; visible: draft.hasBackground; radius: 8; color: draft.color }
                Flickable {
                    id: view
                    anchors.centerIn: parent
                    width: Math.min(stage.width, Math.ceil(measure.implicitWidth) + 24)
                    height: Math.min(stage.height, input.contentHeight + 8)
                    boundsBehavior: Flickable.StopAtBounds
                    clip: true

                    T.TextArea.flickable: T.TextArea {
                        id: input
                        leftPadding: 10
                        rightPadding: 10
                        topPadding: 4
                        bottomPadding: 4
                        text: draft.text
                        textFormat: TextEdit.PlainText
                        wrapMode: TextEdit.Wrap
                        horizontalAlignment: TextEdit.AlignHCenter
                        selectByMouse: true
                        font: draft.previewStyle
                        color: draft.textColor
                        selectionColor: Theme.chatAccent
                        Accessible.name: qsTr("labelhint")
                        onTextChanged: draft.text = text
                        Keys.onTabPressed: nextItemInFocusChain().forceActiveFocus(Qt.TabFocusReason)
                        cursorDelegate: Rectangle { width: 2; visible: input.cursorVisible; color: draft.hasBackground ? draft.textColor : MediaLook.ink }
                    }
                }
                // The hint, and once there is text, its unbroken width.
                Text {
                    id: measure
                    anchors.centerIn: parent
                    visible: input.length === 0 && input.preeditText === ""
                    text: input.text + input.preeditText || qsTr("labelhint")
                    textFormat: Text.PlainText
                    font: draft.previewStyle
                    color: draft.hasBackground ? draft.textColor : MediaLook.ink
                    opacity: 0.38
                }
            }
        }
        Swatches { Layout.fillWidth: true; implicitHeight: 48; focusPolicy: Qt.TabFocus; value: draft.color; onChanged: color => draft.color = color }
    }
}
