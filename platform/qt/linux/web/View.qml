import QtQuick
import QtWebEngine

// A web page can be read and its links followed. It opens no window, menu or dialog over the till.
WebEngineView {
    required property QtObject owner // a QtWebView

    function refuse(request) {
        request.accepted = true
        request.dialogReject()
    }

    anchors.fill: parent
    focus: true
    settings.errorPageEnabled: false
    settings.unknownUrlSchemePolicy: WebEngineSettings.DisallowUnknownUrlSchemes

    onLoadProgressChanged: owner.progressed(loadProgress / 100)
    onLoadingChanged: info => {
        if (info.status === WebEngineView.LoadSucceededStatus) owner.loaded()
        if (info.status === WebEngineView.LoadFailedStatus) owner.failed()
    }
    onRenderProcessTerminated: owner.failed()
    onCertificateError: error => owner.judge(error)
    onNavigationRequested: request => { if (!owner.mayLoad(request.url)) request.reject() }
    onNewWindowRequested: request => {
        if (request.userInitiated && owner.mayLoad(request.requestedUrl)) url = request.requestedUrl
    }
    onContextMenuRequested: request => request.accepted = true
    onTooltipRequested: request => request.accepted = true
    onAuthenticationDialogRequested: request => refuse(request)
    onColorDialogRequested: request => refuse(request)
    onFileDialogRequested: request => refuse(request)
    onJavaScriptDialogRequested: request => refuse(request)
}
