import Quorvan.Core

// Asks before an account is deleted. Its answer is true.
SheetFrame {
    title: qsTr("delaccount")
    message: qsTr("deleteaccountquestion")

    SheetAction { text: qsTr("delete"); iconName: "delete"; iconColor: Theme.danger; labelColor: Theme.danger; bgColor: "transparent" }
}
