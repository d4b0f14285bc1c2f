#include "account/device_info.h"
#include "core/lists/object_list.h"
#include "core/storage/data_folder.h"
#include "core/storage/pref_utils.h"
#include "core/storage/preference_store.h"
#include "core/translation_provider.h"
#include "dialogs/dialogs.h"
#include "navigation/root_navigator.h"
#include "platform/platform_services.h"
#include "shell/running_program.h"
#include "shell/start_up.h"
#include "testing/testing.h"
#include <QDirIterator>
#include <QQuickView>
#include <QTemporaryDir>

using namespace Qt::StringLiterals;

class CalledWindow : public WindowControl {
public:
    bool isPreventClose() const override { return false; }
    void setPreventClose(bool) override {}
    void show() override {}
    void hide() override {}
    void focus() override { ++calls; }
    void destroy() override {}

    int calls = 0;
};

class ReceivedLinks : public DeepLinks {
public:
    QUrl initialLink() const override { return {}; }
    bool startedAgain(const QStringList &arguments) override { return arguments.contains(u"a link"_s); }
};

static QMap<QString, QDateTime> filesIn(const QString &folder)
{
    QMap<QString, QDateTime> files;
    for (QDirIterator file(folder, QDir::AllEntries | QDir::NoDotAndDotDot, QDirIterator::Subdirectories);
         file.hasNext();) {
        const QFileInfo info = file.nextFileInfo();
        files.insert(info.filePath(), info.lastModified());
    }
    return files;
}

class SecondStartTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void init()
    {
        platformServices() = {};
        m_folder.emplace();
        DataFolder::use(m_folder->path());
    }

    void tellsOfAProgramThatDoesNotAnswer()
    {
        const auto usual = qScopeGuard([usual = answerLimit] { answerLimit = usual; });
        answerLimit = std::chrono::milliseconds(300);
        PrefUtils::setlanguage(u"hi"_s);
        PrefUtils::store().flush();
        QLockFile hung(m_folder->filePath(u"running.lock"_s));
        QVERIFY(hung.lock());
        const auto before = filesIn(m_folder->path());
        QQuickView view;
        startUp(&view);
        const QAbstractItemModel *sheets = openDialogs->sheets();
        const auto question = [sheets] { return sheets->index(0, 0).data(Qt::UserRole).value<Sheet *>(); };
        for (int attempt = 0; attempt < 2; ++attempt) {
            QTRY_COMPARE(sheets->rowCount(), 1);
            QCOMPARE(translationProvider->currentLang(), u"hi"_s);
            QCOMPARE(filesIn(m_folder->path()), before);
            QVERIFY(!rootNavigator->current());
            if (attempt == 0) question()->close(true);
            QTRY_COMPARE(sheets->rowCount(), attempt);
            QVERIFY(DataFolder::path() != m_folder->path()); // it is not ours yet
        }

        // What the other one has saved at its end counts.
        QFile preferences(m_folder->filePath(u"preferences.json"_s));
        QVERIFY(preferences.open(QIODevice::WriteOnly) && preferences.write("{}") && preferences.flush());
        hung.unlock();
        question()->close(true);
        QTRY_VERIFY(rootNavigator->current());
        QCOMPARE(DataFolder::path(), m_folder->path());
        QCOMPARE(translationProvider->currentLang(), u"en"_s);
    }

    // Any web page can send one while the cashier types.
    void leavesTheWindowWhereItIsForALink()
    {
        platformServices().deepLinks = std::make_unique<ReceivedLinks>();
        auto *window = new CalledWindow;
        platformServices().windowControl.reset(window);
        startUp(nullptr);
        for (const QString &argument : {u"a link"_s, u"--another"_s}) {
            RunningProgram second(m_folder->path(), DeviceInfo::appVersion());
            QVERIFY(!await(second.start({argument})));
            QCOMPARE(window->calls, argument == u"a link"_s ? 0 : 1);
        }
    }

private:
    std::optional<QTemporaryDir> m_folder;
};

QUORVAN_TEST(SecondStartTest)
#include "tst_second_start.moc"
