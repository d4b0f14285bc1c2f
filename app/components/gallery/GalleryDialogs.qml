import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs

GallerySection {
    title: "Messages, sheets and waits"

    MyButton { text: "Warning"; onClicked: Messages.showWarning("The printer is out of paper") }
    MyButton { text: "Success"; onClicked: Messages.showsuccess("Bill saved") }
    MyButton { text: "Toast"; onClicked: Messages.showToast("Copied") }
    MyButton { text: "Snack bar"; onClicked: Messages.replaceSnackBar("This bill was changed on another device. Open it again to see it.") }
    MyButton { text: "Error"; onClicked: Messages.replaceSnackBar("The server refused: quantity missing", Theme.danger) }
    MyButton { text: "No internet"; onClicked: Dialogs.childbottomsheet("NoInternetSheet") }
    MyButton {
        text: "Confirm"
        onClicked: Dialogs.childPopup("ConfirmSheet", {
            title: "Exit app?", message: "Are you sure you want to exit?", iconName: "logout", confirm: "Exit", confirmColor: Theme.danger
        }).then(exit => Messages.showToast(exit ? "Exit" : "Stay"))
    }
    MyButton {
        text: "Loader"
        onClicked: {
            end.loading = Dialogs.showLoading()
            end.start()
        }
    }
    MyButton {
        text: "Invoice loader"
        onClicked: {
            end.loading = Dialogs.showPelloraLoading()
            end.start()
        }
    }
    PelloraMark { size: 60 }
    BrandRow {}

    Timer {
        id: end
        property loading loading
        interval: 3000
        onTriggered: loading.close()
    }
}
