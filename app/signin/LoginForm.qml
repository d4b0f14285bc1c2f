import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Signin

// Phone number, then the code that was sent there.
Form {
    id: root

    LoginState {
        id: login
        onWaitsForInput: {
            if (!termsAccepted) return terms.forceActiveFocus(Qt.TabFocusReason)
            root.goToField()
        }
    }

    function goToField() {
        const field = login.isOtpSent ? code : phone
        field.forceActiveFocus(Qt.TabFocusReason)
        field.selectAll()
    }

    onSubmitted: login.submit()

    Regular {
        Layout.fillWidth: true
        visible: login.reasonOfLogout !== ""
        text: visible ? qsTr(login.reasonOfLogout) : ""
        color: Theme.textIn(Theme.alert, Theme.page)
    }
    HeadingTextFormField {
        id: phone
        Layout.fillWidth: true
        focus: true
        hint: qsTr("mobno")
        showhinttext: false
        inputMethodHints: Qt.ImhDigitsOnly
        validator: DigitInputFormatter { digits: 10; dialCode: "91" }
        readOnly: login.isOtpSent || login.isBusy
        text: login.mobileController
        onTextChanged: login.mobileController = text

        function rule(text) {
            if (text === "") return qsTr("enterphonenumber")
            return text.length < 7 ? qsTr("entervalidphonenumber") : ""
        }

        prefix: Regular { text: "+91" }
        suffix: IconButton {
            visible: login.isOtpSent
            enabled: !login.isBusy
            size: 34
            iconName: "edit"
            iconSize: 20
            text: qsTr("changenumber")
            onClicked: login.changeNumber()
        }
    }

    HeadingTextFormField {
        id: code
        Layout.fillWidth: true
        visible: login.isOtpSent
        hint: qsTr("enterotp")
        inputMethodHints: Qt.ImhDigitsOnly
        validator: DigitInputFormatter { digits: 6 }
        readOnly: login.isBusy
        text: login.otpController
        onTextChanged: login.otpController = text

        function rule(text) { return text.length < 6 ? qsTr("fillotp") : "" }
    }

    RowLayout {
        Layout.alignment: Qt.AlignHCenter
        visible: login.isOtpSent
        spacing: Theme.Tight

        Regular { Layout.alignment: Qt.AlignBaseline; text: qsTr("notrece"); size: Theme.Small }
        Regular {
            Layout.alignment: Qt.AlignBaseline
            visible: login.secondsToResend > 0
            text: "00:" + login.secondsToResend + "s"
            size: Theme.Small
            color: Theme.accent
        }
        TextLink {
            Layout.alignment: Qt.AlignBaseline
            visible: login.secondsToResend === 0
            text: qsTr("resend")
            onClicked: login.resend()
        }
    }

    Flow {
        Layout.fillWidth: true
        spacing: Theme.Tight

        CustomeCheckbox {
            id: terms
            value: login.termsAccepted
            label: qsTr("agree")
            onChanged: value => login.termsAccepted = value
        }
        TextLink { height: terms.height; text: qsTr("terms"); onClicked: AppRoutes.gotoWebViewPage(Deployment.text("termsPage"), qsTr("termsandcondition")) }
        Regular { height: terms.height; text: qsTr("and"); size: Theme.Small }
        TextLink { height: terms.height; text: qsTr("privacypolicy"); onClicked: AppRoutes.gotoWebViewPage(Deployment.text("privacyPage"), qsTr("privacy")) }
    }

    Item {
        Layout.fillWidth: true
        implicitHeight: button.implicitHeight

        ElevetedButtonGradient {
            id: button
            width: parent.width
            visible: !login.isBusy
            text: login.isOtpSent ? qsTr("login") : qsTr("sendotp")
            onClicked: root.submit()
        }
        Loading {
            anchors.centerIn: parent
            visible: login.isBusy
            size: button.implicitHeight
        }
    }

    ElevetedButtonGradient {
        Layout.fillWidth: true
        text: qsTr("loginqr")
        fontWeight: Font.Bold
        color: "transparent"
        bordercolor: Theme.line
        textColor: Theme.accent
        onClicked: RootNavigator.push("QrScreen")
    }

    RowLayout {
        Layout.alignment: Qt.AlignHCenter
        spacing: Theme.Tight

        Regular { Layout.alignment: Qt.AlignBaseline; text: qsTr("joint"); size: Theme.Small }
        TextLink {
            Layout.alignment: Qt.AlignBaseline
            text: Deployment.text("makerName")
            onClicked: AppRoutes.gotoWebViewPage(Deployment.text("makerPage"), text)
        }
    }
}
