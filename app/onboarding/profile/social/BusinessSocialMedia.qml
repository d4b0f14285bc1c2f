pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Onboarding

// Where the business is found on the web, and how it can be paid.
ProfileColumn {
    id: root

    property var paymentModes: [] // in the order ticked

    Regular { Layout.fillWidth: true; Layout.bottomMargin: Theme.Close; text: qsTr("socialintro"); color: Theme.muted; start: true }
    LinkField { headingtext: qsTr("addfacebooklink"); hint: qsTr("facebooklink"); image: "assets/svg/facebook.svg" }
    LinkField { headingtext: qsTr("addxlink"); hint: qsTr("xlink"); image: "assets/svg/xtwitter.svg"; tint: Theme.accent }
    LinkField { headingtext: qsTr("addlinkedinlink"); hint: qsTr("linkedinlink"); image: "assets/svg/linkedin.svg" }
    LinkField { headingtext: qsTr("addyoutubelink"); hint: qsTr("youtubelink"); image: "assets/svg/youtube.svg" }
    LinkField { headingtext: qsTr("addinstagramlink"); hint: qsTr("instagramlink"); image: "assets/svg/instagram.svg" }
    LinkField { headingtext: qsTr("addwebsitelink"); hint: qsTr("websitelink"); image: "assets/svg/website.svg"; tint: Theme.muted }
    EnterCard { Layout.fillWidth: true; Layout.topMargin: Theme.Close; Layout.bottomMargin: Theme.Close }
    Repeater {
        model: [{mode: "cash", title: QT_TR_NOOP("acceptscash")}, {mode: "upi", title: QT_TR_NOOP("acceptsupi")}]

        ImageTextWithIcon {
            id: row

            required property var modelData
            readonly property string mode: modelData.mode

            Layout.fillWidth: true
            image: `assets/svg/${mode}.svg`
            title: qsTr(modelData.title)
            checkbox: CustomeCheckbox {
                value: root.paymentModes.includes(row.mode)
                Accessible.name: row.title
                onChanged: on => root.paymentModes = root.paymentModes.filter(mode => mode !== row.mode).concat(on ? [row.mode] : [])
            }
        }
    }
}
