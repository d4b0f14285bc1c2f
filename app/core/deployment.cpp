/*
 * Reads the settings from a list of JSON files into one object that all methods share. This
 * happens at the first use; each file is laid over the ones before it, so the last to name a
 * setting wins. Mistakes don't stop the reading: they are kept as a fault, which fault() puts into
 * words. applicationDirPath() needs the application object, so that has to exist before anything
 * is asked here.
 */
#include "core/deployment.h"
#include "core/start_option.h"
#include "core/translation_service.h"
#include "platform/platform_services.h"
#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QHostAddress>
#include <QJsonDocument>
#include <QJsonObject>
#include <QLoggingCategory>
#include <QUrl>

using namespace Qt::StringLiterals;

Q_LOGGING_CATEGORY(deployment, "quorvan.deployment")

namespace {
struct Fault {
    // The key is kept, not the text, so fault() looks it up in the language of the moment it is
    // asked.
    QString words; // the key of the text for it; empty: there is none
    QString file;
    qsizetype line = 0;
};

struct Settings {
    QStringList files; // a later one overrides what it names
    QVariantMap values;
    Fault fault;         // the last one
    // Set anew by each file that names a server, so a good address in a later file clears the
    // fault of an earlier one.
    Fault faultOfServer; // of the address that counts

    void read();

private:
    void read(const QString &path);
};
} // namespace

static bool isServer(const QUrl &address)
{
    // Without a scheme, "localhost" is a mere path to QUrl and has no host.
    return address.scheme().startsWith(u"http") && !address.host().isEmpty();
}

// Whoever shares the shop's Wi-Fi could read the token and the sales that cross it.
static bool isSafe(const QUrl &address)
{
    // QHostAddress understands numbers only and looks up no names, so localhost is compared by
    // itself.
    const bool isThisComputer = address.host() == u"localhost" || QHostAddress(address.host()).isLoopback();
    return address.scheme() == u"https" || isThisComputer;
}

void Settings::read()
{
    // Only the faults are reset. The values stay, so a file that fails this time leaves what was
    // read before.
    fault = faultOfServer = {};
    for (const QString &path : files)
        read(path);
    // A file that can't be read comes before a bad address; only one fault is told.
    if (fault.words.isEmpty()) fault = faultOfServer;
    if (!fault.words.isEmpty())
        qCWarning(deployment) << "can not be read:" << fault.file << "line" << fault.line;
}

void Settings::read(const QString &path)
{
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly)) {
        fault = {QT_TR_NOOP("filenotopened"), path};
        return;
    }
    const QByteArray text = file.readAll();
    const auto lineAt = [&](qsizetype place) { return text.left(place).count('\n') + 1; };
    QJsonParseError error;
    const QJsonDocument document = QJsonDocument::fromJson(text, &error);
    // Valid JSON that isn't an object, such as a list, is refused as well.
    if (!document.isObject()) {
        fault = {QT_TR_NOOP("mistakeinfile"), path, lineAt(error.offset)};
        return;
    }

    QVariantMap given = document.object().toVariantMap();
    const QString server = u"serverRoot"_s;
    if (given.contains(server)) {
        const QUrl address = given.value(server).toUrl();
        const char *words = !isServer(address) ? QT_TR_NOOP("mistakeinfile")
                            : !isSafe(address) ? QT_TR_NOOP("unsafeserver")
                                               : "";
        // Written even when the address is good; the empty words then mean that there is no fault.
        // Parsed JSON knows no places, so the line is where the name first stands in the raw text.
        faultOfServer = {QString::fromLatin1(words), path, lineAt(text.indexOf(server.toUtf8()))};
    }

    const QString authority = u"extraCertificateAuthority"_s;
    if (const QString relative = given.value(authority).toString(); !relative.isEmpty()) {
        // A relative path counts from the folder of the settings file, not from the working
        // directory: "ca.pem" named in /etc/shop/settings.json is /etc/shop/ca.pem. An absolute
        // one stays as it is.
        const QString certificate = QDir(QFileInfo(path).canonicalPath()).absoluteFilePath(relative);
        if (!QFileInfo(certificate).isReadable()) fault = {QT_TR_NOOP("filenotopened"), certificate};
        given[authority] = certificate;
    }
    // Replaces the settings of the same names and keeps the others. A broken file has returned
    // above and changes nothing.
    values.insert(given);
}

static Settings &settings()
{
    static Settings settings = [] {
        // From the weakest to the strongest: the built-in file, the one beside the program, the
        // one named at the start.
        Settings settings{.files = {u":/settings.json"_s}};
        const QString besideProgram = QCoreApplication::applicationDirPath() + u"/settings.json"_s;
        if (QFile::exists(besideProgram)) settings.files += besideProgram;
        if (const QString file = startOption(u"--settings"_s); !file.isEmpty()) settings.files += file;
        settings.read();
        return settings;
    }();
    return settings;
}

QString Deployment::text(const QString &name)
{
    // Checked in debug builds only; otherwise an unknown name gives an empty text.
    Q_ASSERT_X(settings().values.contains(name), "Deployment",
               "every setting is listed in data/settings.json");
    return settings().values.value(name).toString();
}

bool Deployment::open(const QString &name)
{
    const auto &links = platformServices().linkOpener;
    return links && links->open(QUrl(text(name)));
}

QString Deployment::fault()
{
    const Fault &fault = settings().fault;
    if (fault.words.isEmpty()) return {};
    const QString file = QFileInfo(fault.file).canonicalFilePath();
    // The canonical path is empty if the file doesn't exist; then the path is shown as it was
    // given.
    return qsTr(fault.words, {{u"file"_s, file.isEmpty() ? fault.file : file}, {u"line"_s, fault.line}});
}

void Deployment::readAgain()
{
    settings().read();
}

void Deployment::use(const QVariantMap &given)
{
    settings().values.insert(given);
}

void Deployment::useFile(const QString &path)
{
    // Added last, so it overrides all files before it.
    settings().files += path;
    readAgain();
}
