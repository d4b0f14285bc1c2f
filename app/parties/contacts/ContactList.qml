import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Parties

// The contacts of this device. Opening it asks for nothing.
FocusScope {
    property alias contactType: book.type

    ContactListState { id: book; query: search.text }
    Rectangle { anchors.fill: parent; color: Theme.page }

    ColumnLayout {
        anchors.fill: parent
        spacing: 0

        CustomAppBar {
            Layout.fillWidth: true
            visible: book.hasAppBar
            title: qsTr("selectcontact")
            leading: CustomBackButton {}
            actions: RefreshButton { busy: AddressBook.isLoading; onClicked: book.refresh() }
        }
        SearchFieldWidget {
            id: search
            Layout.fillWidth: true
            Layout.margins: Theme.Apart
            Layout.topMargin: Theme.Near
            Layout.bottomMargin: Theme.Close
            focus: true
            hint: qsTr("searchcontacts")
        }
        ActionWidgetWithIcon {
            Layout.fillWidth: true
            horizontalPadding: Theme.Apart
            visible: book.offersNewGroup
            text: qsTr("newgroup")
            iconName: "group"
            onClicked: PanelNavigationProvider.push("ContactList", {contactType: ContactListState.GroupCreate})
        }
        Regular {
            Layout.margins: Theme.Close
            Layout.leftMargin: Theme.Apart
            visible: rows.count > 0
            text: qsTr("contacton") + " " + qsTr("appname")
            color: Theme.muted
        }
        Shimmer {
            Layout.fillWidth: true
            Layout.fillHeight: true
            isLoading: AddressBook.isLoading

            ListView {
                id: rows
                anchors.fill: parent
                clip: true
                model: book.contacts
                T.ScrollBar.vertical: Scrollbar {}
                delegate: PartyRow {
                    required property var modelData

                    width: ListView.view.width
                    hoverEnabled: false
                    text: modelData.name
                    subtitle: modelData.mobile
                }
            }
            Notice {
                id: notice

                readonly property bool denied: AddressBook.permissionDenied

                anchors.centerIn: parent
                width: parent.width - 2 * Theme.Far
                visible: rows.count === 0
                iconName: denied ? "contacts" : "person"
                title: denied ? qsTr("contactspermission") : qsTr("contactnot")
                message: denied ? qsTr("contactspermissionwhy") : qsTr("contactnot_sub")

                MyButton {
                    Layout.alignment: Qt.AlignHCenter
                    visible: notice.denied
                    text: qsTr("allowpermission")
                    onClicked: book.allowPermission()
                }
            }
        }
    }
}
