import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Scanner
import Quorvan.Server
import Quorvan.Settings

// The user's referral code, to be scanned, copied or sent.
ScrolledColumn {
    id: root

    required property ShareandInviteState points
    readonly property string referralCode: LiveChannel.referralCode

    TintedBox {
        tint: Theme.success
        border.color: tint

        RowLayout {
            spacing: Theme.Near

            Icon { name: "celebration"; size: 20; color: Theme.success }
            Regular { Layout.fillWidth: true; text: Texts.fill(qsTr("earnperfriend"), {reward: root.points.reward}); size: Theme.Small; start: true }
        }
    }
    TintedBox {
        Regular { Layout.fillWidth: true; text: qsTr("scantorefer"); size: Theme.Small; color: Theme.muted }
        Item {
            Layout.alignment: Qt.AlignHCenter
            implicitWidth: 160
            implicitHeight: 160

            QrCode { anchors.fill: parent; visible: text !== ""; text: root.referralCode }
            Loading { anchors.centerIn: parent; size: 40; visible: root.referralCode === "" }
        }
        Regular { Layout.fillWidth: true; text: qsTr("noneedtotype"); size: Theme.Small; color: Theme.muted }
    }
    TintedBox {
        id: codeBox

        RowLayout {
            ColumnLayout {
                spacing: 0

                Regular { Layout.fillWidth: true; text: qsTr("yourreferralcode"); size: Theme.Small; color: Theme.muted; start: true }
                Semibold { Layout.fillWidth: true; text: root.referralCode || "—"; size: 18; color: Theme.accent; start: true; lines: 1 }
            }
            IconButton {
                enabled: root.referralCode !== ""
                text: qsTr("copy")
                iconName: "content_copy"
                iconSize: 20
                iconColor: Theme.accent
                onClicked: root.points.copyReferralCode()
            }
        }
        DashedBorder { parent: codeBox; width: codeBox.width; height: codeBox.height; radius: codeBox.radius; color: Qt.alpha(Theme.accent, 0.4) }
    }
    RowLayout {
        spacing: Theme.Near

        MyButton {
            Layout.fillWidth: true
            Layout.preferredWidth: 1
            text: qsTr("contactinvite")
            iconName: "person_add"
            isiconfirst: true
            color: "transparent"
            bordercolor: Qt.alpha(Theme.accent, 0.5)
            textColor: Theme.accent
            onClicked: root.points.share()
        }
        MyButton {
            Layout.fillWidth: true
            Layout.preferredWidth: 1
            text: qsTr("sharelink")
            iconName: "share"
            isiconfirst: true
            onClicked: root.points.share()
        }
    }
    TintedBox {
        border.color: Theme.edge

        Semibold { text: qsTr("howitworks"); Accessible.role: Accessible.Heading }
        HowItWorksStep { number: 1; text: qsTr("invitestepshare") }
        HowItWorksStep { number: 2; text: qsTr("invitestepregister") }
        HowItWorksStep { number: 3; text: Texts.fill(qsTr("invitestepreward"), {reward: root.points.reward}) }
    }
}
