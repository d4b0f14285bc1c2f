import Quorvan.Core

// A confirmation in one row, such as that of a deletion. Its answer is true.
SheetFrame {
    property alias iconName: action.iconName
    property alias confirm: action.text

    SheetAction { id: action; iconName: "delete"; iconColor: Theme.text; bgColor: "transparent" }
}
