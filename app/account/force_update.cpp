#include "account/force_update.h"
#include "account/device_info.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "server/api.h"
#include <QJsonDocument>

using namespace Qt::StringLiterals;

QCoro::Task<bool> ForceUpdate::Getforceupdate()
{
    const QPointer<ForceUpdate> self = this;
    const Reply reply =
        co_await Api::formdatarequest(u"force_updates  Api"_s, HttpMethod::postToRead,
                                      u"setting/force_updates"_s, {{u"platform"_s, u"windows"_s}});
    if (!self) co_return false;
    if (!reply.succeeded("success")) {
        // A server that is out of reach has been told of by the loads of the start.
        if (reply.outcome() != Reply::NoAnswer) Util::showSnackBar(reply.toQuestion().failure());
        co_return false;
    }
    forceModel = reply.as<ForceModel>();
    m_isRequired = compareVersions(currentVersion(), appVersion()) == 1;
    Q_EMIT changed();
    co_return true;
}

std::optional<int> ForceUpdate::compareVersions(const QString &server, const QString &app)
{
    const QStringList serverParts = server.split(u'.');
    const QStringList appParts = app.split(u'.');
    for (qsizetype i = 0; i < serverParts.size(); ++i) {
        bool isServerNumber = false, isAppNumber = false;
        const int wanted = serverParts.at(i).toInt(&isServerNumber);
        const int present = appParts.value(i).toInt(&isAppNumber);
        if (!isServerNumber || !isAppNumber) return std::nullopt;
        if (wanted != present) return wanted > present ? 1 : -1;
    }
    return 0;
}

QStringList ForceUpdate::releaseNotes() const
{
    const QString text = update().releaseNote;
    if (text.isEmpty()) return {};
    const QJsonDocument notes = QJsonDocument::fromJson(text.toUtf8());
    return notes.isArray() ? reading::value<QStringList>(notes.array()) : QStringList(qsTr("noreleasenotes"));
}

QString ForceUpdate::appVersion() const
{
    return DeviceInfo::appVersion();
}

AppForceUpdate ForceUpdate::update() const
{
    return forceModel ? forceModel->appForceUpdate.value_or(AppForceUpdate()) : AppForceUpdate();
}
