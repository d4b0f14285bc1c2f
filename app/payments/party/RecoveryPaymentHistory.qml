import QtQuick
import Quorvan.Components
import Quorvan.Payments

// A party's payments, the newest first.
ServerListView {
    delegate: PaymentRow { width: ListView.view.width }
}
