/*
 * Opens the platform's web view in a place on the page and turns its signals into a status and a
 * progress for QML. Each showIn() starts over with a new view.
 */
#include "components/web/web_view_page_state.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "platform/platform_services.h"

using namespace Qt::StringLiterals;

QString WebViewPageState::ensureValidUrl(const QString &url)
{
    const bool stays = url.isEmpty() || url.startsWith("http://"_L1) || url.startsWith("https://"_L1);
    return stays ? url : u"https://"_s + url;
}

void WebViewPageState::showIn(QQuickItem *place)
{
    // The old view goes before another is opened, so it can report nothing more into the new
    // attempt.
    m_controller.reset();
    m_progress = 0;
    if (m_url.isEmpty()) return setStatus(Failed);
    if (const auto &views = platformServices().webViews) m_controller = views->open(place);
    if (!m_controller) return setStatus(WithoutView);

    connect(m_controller.get(), &WebView::progressed, this, [this](double progress) {
        m_progress = progress;
        Q_EMIT changed();
    });
    connect(m_controller.get(), &WebView::loaded, this, [this] { setStatus(Loaded); });
    connect(m_controller.get(), &WebView::failed, this, [this] { setStatus(Failed); });
    // Set before load(), so that a result reported during that call isn't overwritten with
    // Loading.
    setStatus(Loading);
    m_controller->load(QUrl(ensureValidUrl(m_url)));
}

void WebViewPageState::openInBrowser() const
{
    const auto &links = platformServices().linkOpener;
    if (!links || !links->open(QUrl(m_url))) utils::showWarning(qsTr("nobrowser"));
}

void WebViewPageState::setStatus(Status status)
{
    m_status = status;
    Q_EMIT changed();
}
