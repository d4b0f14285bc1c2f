#pragma once
#include "server/record.h"
#include <QCoroTask>
#include <QObject>
#include <QStringList>
#include <QtQml/qqmlregistration.h>

// The version of this program that the server wants its users to have.
struct AppForceUpdate : Record<AppForceUpdate> {
    std::optional<int> id;
    QString title;
    QString subTitle;
    QString platform;
    QString currentVersion;
    QString minVersion;
    QString releaseNote; // JSON text of a list of texts
    QString status;
    QDateTime createdAt;
    QDateTime updatedAt;

    void fields(Fields &json)
    {
        json("id", id);
        json("title", title);
        json("sub_title", subTitle);
        json("platform", platform);
        json("current_version", currentVersion);
        json("min_version", minVersion);
        json("release_note", releaseNote);
        json("status", status);
        json("createdAt", createdAt);
        json("updatedAt", updatedAt);
    }
};

struct ForceModel : Record<ForceModel> {
    std::optional<bool> success;
    QString message;
    std::optional<AppForceUpdate> appForceUpdate;

    void fields(Fields &json)
    {
        json("success", success);
        json("message", message);
        json("AppForceUpdate", appForceUpdate);
    }
};

// Whether this version of the program may still be used.
class ForceUpdate : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(bool isRequired READ isRequired NOTIFY changed)
    Q_PROPERTY(QString title READ title NOTIFY changed)
    Q_PROPERTY(QString subTitle READ subTitle NOTIFY changed)
    Q_PROPERTY(QStringList releaseNotes READ releaseNotes NOTIFY changed)
    Q_PROPERTY(QString appVersion READ appVersion CONSTANT)
    Q_PROPERTY(QString currentVersion READ currentVersion NOTIFY changed)
public:
    using QObject::QObject;

    // Asks the server; true when it answered.
    QCoro::Task<bool> Getforceupdate();

    // 1: the server's version is newer, -1: it is older, 0: neither. None: they can't be compared.
    static std::optional<int> compareVersions(const QString &server, const QString &app);

    bool isRequired() const { return m_isRequired; }
    QString title() const { return update().title; }
    QString subTitle() const { return update().subTitle; }
    QStringList releaseNotes() const;
    QString appVersion() const;
    QString currentVersion() const { return update().currentVersion; }

    std::optional<ForceModel> forceModel;

Q_SIGNALS:
    void changed();

private:
    AppForceUpdate update() const;

    bool m_isRequired = false;
};
