import Quorvan.Core

// Asks before an account is deleted. Its answer is true.
SheetFrame {
    property string warning // what would be lost

    title: qsTr("delaccount")
    message: qsTr("deleteaccountquestion") + (warning && "\n" + warning)

    SheetAction { text: qsTr("delete"); iconName: "delete"; iconColor: Theme.danger; labelColor: Theme.danger; bgColor: "transparent" }
}
