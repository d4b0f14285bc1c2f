pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Settings

// Edits the terms and conditions. Only its button answers with them.
SheetFrame {
    id: root

    required property var terms

    function focusRow(row) { rows.itemAt(Math.min(row, rows.count - 1)).focus = true }
    function addRow() {
        editor.addField()
        focusRow(rows.count - 1)
    }

    title: qsTr("editterms")
    Component.onCompleted: {
        editor.open(terms)
        focusRow(rows.count - 1)
    }

    TermsBottomSheetState { id: editor }
    Flickable {
        id: view
        Layout.fillWidth: true
        implicitHeight: Math.min(contentHeight, 0.45 * root.Window.height)
        contentHeight: form.implicitHeight
        boundsBehavior: Flickable.StopAtBounds
        clip: true
        T.ScrollBar.vertical: Scrollbar {}

        Form {
            id: form
            width: view.width
            spacing: Theme.Close
            onSubmitted: editor.canAddMore ? root.addRow() : editor.save()

            Repeater {
                id: rows
                model: editor.rows

                HeadingTextFormField {
                    id: field

                    required property int index
                    required property int rowId
                    required property string term

                    Layout.fillWidth: true
                    hint: Texts.fill(qsTr("enterterm"), {number: index + 1})
                    showhinttext: false
                    autoScroll: activeFocus
                    text: term
                    onTextEdited: editor.setField(rowId, text)

                    suffix: BinButton {
                        onClicked: {
                            root.focusRow(field.index > 0 ? field.index - 1 : 1)
                            editor.removeField(field.rowId)
                        }
                    }
                }
            }
        }
    }
    MyButton {
        Layout.fillWidth: true
        enabled: editor.canAddMore
        text: qsTr("addterm")
        iconName: "add"
        isiconfirst: true
        color: Theme.raised
        bordercolor: Theme.line
        onClicked: root.addRow()
    }
    MyButton { Layout.fillWidth: true; text: qsTr("save"); onClicked: editor.save() }
}
