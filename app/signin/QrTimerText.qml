import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Server

// How long the code can still be used, or why there is none.
Regular {
    readonly property QrSignIn signIn: LiveChannel.qrSignIn

    text: {
        if (signIn.serverMissing) return qsTr("checkinternet")
        if (signIn.qrImage === "") return ""
        return signIn.qrExpired ? qsTr("expired") : Texts.fill(qsTr("secondsleft"), { count: signIn.qrSecondsLeft })
    }
    size: 15
    fontWeight: 600
    color: signIn.serverMissing || signIn.qrExpired ? Theme.danger : Qt.alpha(Theme.ink, 0.6)
}
