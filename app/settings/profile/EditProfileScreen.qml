import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Account
import Quorvan.Components
import Quorvan.Core
import Quorvan.Settings

// Photo, name and about text, each saved by itself.
Flickable {
    id: root

    // A save sends both texts, so both have to be there.
    function isValid() { return Array.from([name, about]).filter(field => !field.validate()).length === 0 }

    contentHeight: column.height + 2 * column.y
    boundsBehavior: Flickable.StopAtBounds
    clip: true
    T.ScrollBar.vertical: Scrollbar {}
    ThisPage.unsaved: editor.hasUnsavedText

    ProfileEditor { id: editor }
    ColumnLayout {
        id: column
        x: (root.width - width) / 2
        y: 40
        width: Math.min(root.width - 2 * Theme.Far, 520)
        spacing: Theme.Far

        ProfilePhoto {
            Layout.alignment: Qt.AlignHCenter
            image: editor.storedPhoto
            file: editor.pickedImage
            onEdit: FilePicker.pickPicture(true).then(files => { if (files) editor?.changePhoto(files[0] ?? "") })
        }
        Regular { Layout.fillWidth: true; text: qsTr("chooseprofiletext"); color: Theme.muted }
        ProfileField {
            id: name
            headingtext: qsTr("yourname")
            editText: qsTr("editname")
            missingText: qsTr("namereq")
            text: AuthProvider.profile.nameController
            isOpen: editor.ismobileproname
            onTextEdited: AuthProvider.profile.nameController = text
            onOpen: editor.ismobileproname = true
            onSave: if (root.isValid()) editor.saveName()
        }
        ProfileField {
            id: about
            headingtext: qsTr("about")
            editText: qsTr("editabout")
            missingText: qsTr("aboutreq")
            text: AuthProvider.profile.aboutController
            isOpen: editor.ismobileproabout
            onTextEdited: AuthProvider.profile.aboutController = text
            onOpen: editor.ismobileproabout = true
            onSave: if (root.isValid()) editor.saveAbout()
        }
        TextFormFieldUnderline {
            Layout.fillWidth: true
            headingtext: qsTr("phonenumber")
            text: AuthProvider.profile.profileMobileController
            readOnly: true
            activeFocusOnTab: false
        }
    }
}
