import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs

GallerySection {
    id: root

    function tell(answer) { Messages.showToast(String(answer)) }

    title: "Rows and sheets"

    Column {
        width: 320
        Repeater {
            model: ["Paneer Tikka", "Masala Dosa"]
            Slidable {
                id: row
                required property string modelData
                required property int index

                width: 320
                actions: [
                    SlidableAction { iconName: "edit"; text: "Edit" },
                    SlidableAction { iconName: "delete"; text: "Delete"; color: Theme.danger }
                ]
                Component.onCompleted: if (index === 0) open()

                Rectangle {
                    width: 320
                    height: 56
                    color: Theme.page
                    border.color: Theme.divider
                    Regular { anchors.centerIn: parent; text: row.modelData }
                }
            }
        }
    }
    Column {
        width: 320
        spacing: Theme.Close

        ActionWidgetWithIcon { width: parent.width; text: "Reports"; subtitle: "Sales, purchases and returns"; iconName: "bar_chart" }
        ActionWidgetWithIcon { width: parent.width; text: "With a border"; iconName: "store"; iconColor: Theme.danger; showBorder: true }
        ActionWidgetWithIcon { width: parent.width; text: "With a picture, without an arrow"; image: "assets/svg/nodataimg.svg"; hight: 24; showArrow: false }
    }
    MyButton { text: "Alert"; onClicked: Dialogs.childbottomsheet("MultiActionBottomSheet", {message: "Add a business category first. Do it now?"}).then(root.tell) }
    MyButton { text: "Print?"; onClicked: Dialogs.childbottomsheet("ChildbottomsheetConfirmation", {title: "Print", subtitle: "Are You Sure Want to Print ?"}).then(root.tell) }
    MyButton { text: "Delete item"; onClicked: Dialogs.childPopup("Chatbackupalert", {title: "Confirmation", message: "Its stock will be set to 0 instead. Continue?", confirm: "Continue"}).then(root.tell) }
    MyButton { text: "Delete account"; onClicked: Dialogs.childPopup("Alertbottomsheet").then(root.tell) }
    MyButton { text: "Photo"; onClicked: FilePicker.pickPicture(true).then(root.tell) }
    MyButton { text: "Attachment"; onClicked: FilePicker.pickAttachment().then(root.tell) }
    MyButton { text: "Share"; onClicked: Share.open("Invoice 2041", "/tmp/invoice-2041.pdf") }
}
