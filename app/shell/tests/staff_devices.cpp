/*
 * Lets one test program play several devices. The test's side makes a folder for the exchange and
 * starts its own executable again, with the folder, the server's settings and a mark in the
 * environment. The started one knows itself by the mark, takes over the settings with join(), and
 * both sides leave files for each other in the folder.
 */
#include "shell/tests/staff_devices.h"
#include "core/deployment.h"
#include "core/smart_ssl_override.h"
#include "core/translation_service.h"
#include "scanner/codes.h"
#include "signin/arrival.h"
#include "testing/testing.h"
#include <QBuffer>
#include <QSaveFile>

using namespace Qt::StringLiterals;

static constexpr char folder[] = "QUORVAN_STAFF_FOLDER";
static constexpr char isStaff[] = "QUORVAN_STAFF";
// Each name serves as the setting's and as the environment variable's, so start() and join() must
// go through the same list.
static const char *const serversSettings[] = {"serverRoot", "extraCertificateAuthority"};

StaffDevices::StaffDevices()
{
    // Set in this process too, because path() reads it on both sides and start() copies the
    // environment.
    qputenv(folder, m_folder.path().toLocal8Bit());
}

StaffDevices::~StaffDevices()
{
    for (const auto &device : m_devices) {
        // The last argument is the function's name, which tells the devices apart.
        if (QTest::currentTestFailed())
            qInfo("%s:\n%s", qPrintable(device->arguments().last()), device->readAll().constData());
        device->kill();
        // The process must be gone before its QProcess is destroyed and the folder is removed.
        device->waitForFinished();
    }
    qunsetenv(folder);
}

void StaffDevices::start(const QString &test, const QString &function)
{
    QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
    environment.insert(QString::fromUtf8(isStaff), u"1"_s);
    for (const char *setting : serversSettings)
        environment.insert(QString::fromUtf8(setting), Deployment::text(QString::fromUtf8(setting)));
    QProcess &device = *m_devices.emplace_back(std::make_unique<QProcess>());
    device.setProcessEnvironment(environment);
    device.setProcessChannelMode(QProcess::MergedChannels);
    device.start(QCoreApplication::applicationFilePath(), {test, function});
}

bool StaffDevices::haveEnded() const
{
    // With no device started this is true.
    return std::ranges::all_of(m_devices,
                               [](const auto &device) { return device->state() == QProcess::NotRunning; });
}

bool StaffDevices::haveEndedWell() const
{
    return haveEnded() && std::ranges::all_of(m_devices, [](const auto &device) {
               // Both are asked, since the exit code means nothing after a crash.
               return device->exitStatus() == QProcess::NormalExit && device->exitCode() == 0;
           });
}

QString StaffDevices::path(const QString &file)
{
    return qEnvironmentVariable(folder) + u'/' + file;
}

bool StaffDevices::has(const QString &file)
{
    return QFile::exists(path(file));
}

void StaffDevices::leave(const QString &file, const QByteArray &content)
{
    QSaveFile whole(path(file)); // nobody sees half of it
    // Empty content writes 0 bytes and is fine: the file's being there is then the message.
    QVERIFY(whole.open(QIODevice::WriteOnly) && whole.write(content) >= 0 && whole.commit());
}

bool StaffDevices::isOneOfThem()
{
    return qEnvironmentVariableIsSet(isStaff);
}

void StaffDevices::join()
{
    QVariantMap server;
    for (const char *setting : serversSettings)
        server.insert(QString::fromUtf8(setting), qEnvironmentVariable(setting));
    // The settings come first, as in the program's own start.
    Deployment::use(server);
    SmartSSLOverride::install();
}

void StaffDevices::showCode(TestWindow &window, const QString &file)
{
    Arrival::atLogin();
    QVERIFY(window.click(qsTr("loginqr")));
    // The code comes some time after the click, so the window is photographed until one can be
    // read from it.
    QTRY_VERIFY_WITH_TIMEOUT(!codes::read(window.grabWindow(), codes::Kinds::All).isEmpty(), 30'000);
    QByteArray picture;
    QBuffer buffer(&picture);
    QVERIFY(window.grabWindow().save(&buffer, "PNG"));
    leave(file, picture);
}
