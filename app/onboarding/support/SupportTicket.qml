import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Onboarding

// A question to the support desk. It is no Form, for Enter begins a new line of the description.
SheetFrame {
    id: root

    function submit() {
        const faulty = Array.from([subject, description]).filter(field => !field.validate())
        if (faulty.length === 0) ticket.submit()
        else faulty[0].forceActiveFocus(Qt.TabFocusReason)
    }

    title: qsTr("chatsupporttitle")
    titleColor: Theme.accent
    closesByCrossOnly: true
    ThisPage.unsaved: ticket.description !== ""

    TicketForm { id: ticket }

    RetryNotice {
        Layout.fillWidth: true
        Layout.preferredHeight: Theme.FieldHeight
        visible: shown
        shown: Support.topics.lastFailed
        busy: Support.topics.loading
        text: qsTr("subjectsnotloaded")
        onRetried: Support.topics.retry()
    }
    Zorvik_Dropdown {
        id: subject
        Layout.fillWidth: true
        focus: true
        heading: qsTr("ticketsubject")
        hint: qsTr("selectsubject")
        items: ticket.subjects
        selectedItem: ticket.subject
        isLoading: Support.topics.loading
        onChanged: item => ticket.subject = item

        function rule(selection) { return selection[0]?.trim() ? "" : qsTr("pleaseselectsubject") }
    }
    Inputtextwithlabeltext {
        id: description
        Layout.fillWidth: true
        Layout.minimumHeight: 110
        hint: qsTr("ticketdescription")
        surface: Theme.raised
        text: ticket.description
        onTextEdited: ticket.description = text

        function rule(text) { return text.trim() ? "" : qsTr("pleaseenterdescription") }
    }
    MyButton { Layout.fillWidth: true; visible: !Support.isTicketSending; text: qsTr("submit"); onClicked: root.submit() }
    Loading { Layout.alignment: Qt.AlignHCenter; visible: Support.isTicketSending; size: Theme.ButtonHeight }
}
