#include "scanner/scan_requests.h"
#include "core/pages/errand.h"
#include "navigation/panel_navigation_provider.h"
#include "platform/platform_services.h"
#include "server/live/chat_user_list_provider.h"
#include "server/record.h"

using namespace Qt::StringLiterals;

static const QString scanner = u"BARScannerScreen"_s, openedByItself = u"openedByItself"_s;
static std::function<bool()> hasNothingOpen = [] { return false; };

static QString idOf(const QVariantMap &request)
{
    return reading::value<QString>(QJsonValue::fromVariant(request[u"request_id"_s]));
}

static QVariantMap servedBy(const OpenPage *page)
{
    return page && page->name() == scanner ? page->properties()[u"scanRequest"_s].toMap() : QVariantMap();
}

static bool hasCamera()
{
    const auto &multimedia = platformServices().multimedia;
    return multimedia && multimedia->hasCamera();
}

ScanRequests::ScanRequests()
{
    connect(&appContainer.read(panelNavProvider), &PageStack::changed, this, &ScanRequests::changed);
    // Which of them end meanwhile, nobody tells.
    connect(liveChannel->socket(), &SocketIoClient::disconnected, this, &ScanRequests::clear);
}

void ScanRequests::opensByItself(std::function<bool()> condition)
{
    hasNothingOpen = std::move(condition);
}

void ScanRequests::receive(const QJsonObject &request)
{
    const QVariantMap wanted = request.toVariantMap();
    const QString id = idOf(wanted);
    const bool isOwn = request[u"socket_id"] == liveChannel->socket()->id();
    if (id.isEmpty() || isOwn || m_known.contains(id)) return;
    m_known.insert(id);

    // A device that asks anew no longer waits for what its earlier request would bring.
    const auto isOfSameTill = [&](const QVariantMap &other) {
        return !other.isEmpty() && other[u"socket_id"_s] == wanted[u"socket_id"_s];
    };
    m_open.removeIf(isOfSameTill);
    m_open += wanted;
    const PanelPage *current = panelNavProvider->current();
    const bool goesOn = isOfSameTill(servedBy(current));
    const bool isByUser = goesOn && !current->properties()[openedByItself].toBool();
    for (PanelPage *page : panelNavProvider->stack())
        if (isOfSameTill(servedBy(page))) page->close();

    if (goesOn || (hasNothingOpen() && hasCamera())) serve(!isByUser);
    Q_EMIT changed();
}

void ScanRequests::end(const QJsonObject &request)
{
    const QString id = idOf(request.toVariantMap());
    m_open.removeIf([&](const QVariantMap &open) { return id.isEmpty() || idOf(open) == id; });
    Q_EMIT changed();
}

void ScanRequests::clear()
{
    m_open.clear();
    Q_EMIT changed();
}

QVariantMap ScanRequests::newestWaiting() const
{
    const QList<PanelPage *> pages = panelNavProvider->stack();
    for (auto request = m_open.crbegin(); request != m_open.crend(); ++request)
        if (std::ranges::none_of(pages, [&](auto *page) { return servedBy(page) == *request; }))
            return *request;
    return {};
}

void ScanRequests::serve(bool byItself)
{
    const QVariantMap request = newestWaiting();
    if (request.isEmpty()) return;
    Errand::begin();
    panelNavProvider->push(scanner, {{u"scanRequest"_s, request}, {openedByItself, byItself}});
}
