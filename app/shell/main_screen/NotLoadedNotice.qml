import Quorvan.Components
import Quorvan.Core
import Quorvan.Shell

// A line above the main screen as long as something of the account has not arrived.
RetryNotice {
    required property Bootstrap bootstrap

    readonly property string what: !bootstrap.lacksRights ? qsTr("yourbusinesses")
                                 : !bootstrap.lacksBusinesses ? qsTr("yourrights")
                                 : qsTr("yourbusinessesandrights")

    shown: bootstrap.finished && (bootstrap.lacksBusinesses || bootstrap.lacksRights)
    text: Texts.fill(busy ? qsTr("stillloading") : qsTr("couldnotload"), {what: what, advice: bootstrap.advice})
    busy: bootstrap.loading
    onRetried: bootstrap.catchUp()
}
