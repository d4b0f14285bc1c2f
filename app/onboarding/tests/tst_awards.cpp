#include "business/tests/fresh_shop.h"
#include "core/pages/pages.h"
#include "core/storage/data_folder.h"
#include "navigation/root_navigator.h"
#include "onboarding/profile/awards/award_store.h"
#include "onboarding/profile/awards/business_award_recognition_state.h"
#include "onboarding/tests/chosen_pictures.h"
#include "onboarding/tests/state_around.h"
#include "testing/full_disk.h"
#include "testing/test_window.h"
#include <QDirIterator>
#include <QSignalSpy>

using namespace Qt::StringLiterals;
using State = BusinessAwardRecognitionState;

// "Best tea 6/2004 #ff0000": each award with the colours of its photos.
static QStringList sketch(const QList<Award> &awards)
{
    QStringList lines;
    for (const Award &award : awards) {
        lines += u"%1 %2/%3"_s.arg(award.name).arg(award.month).arg(award.year);
        for (const QString &file : award.images)
            lines.last() += u' ' + QImage(file).pixelColor(0, 0).name();
    }
    return lines;
}

static int keptFiles()
{
    int count = 0;
    for (QDirIterator files(DataFolder::path() + "/awards", QDir::Files, QDirIterator::Subdirectories);
         files.hasNext(); files.next())
        ++count;
    return count;
}

class AwardsTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    ChosenPictures m_user;

    void addPhoto(State &state, int key, const QString &file)
    {
        m_user.files = {file};
        state.pickAwardImage(key);
        QTRY_VERIFY(!state.picker()->busy());
    }

private Q_SLOTS:
    void init()
    {
        QTest::failOnWarning(QRegularExpression("\\.qml"));
        QVERIFY(openFreshShop(m_server, 1));
    }

    void threeCardsTheSecondDeletedSavedAndReopened()
    {
        TestWindow window({1280, 1200});
        const auto click = [&](const QString &text) { QVERIFY2(window.click(text), qPrintable(text)); };
        rootNavigator->replaceAll("BusinessInfo");
        click("Awards");
        QTRY_VERIFY(window.find("Award & Recognition 1") && !window.find("Delete"));
        window.type("Best tea");
        click("June");
        click("March");
        QTRY_VERIFY(!window.find("April"));
        click("Add another Award");
        window.type("Mistake");
        QTRY_VERIFY(window.find("Award & Recognition 2"));
        QQuickItem *bin = window.find("Delete");
        click("Add another Award");
        window.type("Cleanest shop");
        window.press(Qt::Key_Tab);
        window.press(Qt::Key_Tab);
        window.press(Qt::Key_Down);
        const QString year = QString::number(QDate::currentDate().year());
        window.type(year); // the list opens at the year that is chosen
        window.press(Qt::Key_Return);
        QTRY_VERIFY(!window.find(QString::number(year.toInt() - 1)));
        auto *state = stateAround<State>(bin);
        addPhoto(*state, 3, m_user.picture(Qt::red));
        window.clickAt(bin->mapToScene({15, 15}).toPoint());
        QTRY_VERIFY(!window.find("Award & Recognition 3") && !window.find("Mistake"));

        QVERIFY(Pages::anyHoldsUnsavedInput());
        click("Save");
        QTRY_COMPARE(messages->snackBar().text, "Awards saved!");
        QFile::remove(m_user.files.first());
        window.press(Qt::Key_Escape);
        QTRY_VERIFY(!window.find("Best tea"));
        click("Awards");
        QTRY_VERIFY(window.find("Best tea") && window.find("March") && window.find("Cleanest shop") &&
                    window.find(year));
        QCOMPARE(sketch(State().awards()->rows()),
                 (QStringList{"Best tea 3/2004", "Cleanest shop 6/" + year + " #ff0000"}));

        business->setSelectedBusiness(3);
        QTRY_VERIFY(!window.find("Best tea"));
        QCOMPARE(sketch(State().awards()->rows()), QStringList{" 6/2004"});
        business->setSelectedBusiness(1);
        QCOMPARE(State().awards()->count(), 2);
        endSession();
        QCOMPARE(keptFiles(), 0);
    }

    void aNewCardComesIntoSight()
    {
        TestWindow window({400, 420});
        rootNavigator->replaceAll("BusinessAwardRecognition");
        QVERIFY(window.click("Add another Award"));
        const QQuickItem *name = window.activeFocusItem();
        const auto place = [](const QQuickItem *item) { return item->mapRectToScene(item->boundingRect()); };
        QTRY_VERIFY(place(name).top() > place(window.find("Award & Recognition 1")).top() + 200 &&
                    place(name).bottom() <= window.height());
    }

    void aPhotoFindsItsAwardAndGoesWithIt()
    {
        State state;
        state.addNewAward();
        state.addNewAward();
        addPhoto(state, 3, m_user.picture(Qt::red));
        addPhoto(state, 3, m_user.picture(Qt::white));
        m_user.files = {m_user.picture(Qt::blue)};
        state.pickAwardImage(3);
        state.removeAward(2); // while the photo is reduced
        state.removeAward(1);
        QTRY_VERIFY(!state.picker()->busy());
        state.save();
        QCOMPARE(keptFiles(), 4);
        state.removeImage(3, 1);
        state.save();
        QCOMPARE(sketch(awardStore::read(1)), (QStringList{" 6/2004", " 6/2004 #ff0000 #0000ff"}));
        QCOMPARE(keptFiles(), 3);
    }

    void aPhotoAboveTheLimitIsRefused()
    {
        State state;
        addPhoto(state, 1, m_user.ofSize(2'097'153));
        addPhoto(state, 1, m_user.ofSize(2'097'152));
        QCOMPARE(takeSnackBars(), QStringList{u"Photo size must be ≤ 2 MB"_s});
        QCOMPARE(state.awards()->at(0).images, m_user.files);
    }

    void aFailedSaveSaysSoAndKeepsBothOldAndNew()
    {
        State state;
        state.setName(1, "Old");
        addPhoto(state, 1, m_user.picture(Qt::red));
        state.save();
        takeSnackBars();
        const QSignalSpy toasts(&appContainer.read(messages), &Messages::toast);
        state.setName(1, "New");
        state.removeImage(1, 0);
        {
            const FullDisk full;
            state.save();
        }
        addPhoto(state, 1, m_user.picture(Qt::blue));
        QFile::remove(m_user.files.first());
        state.save();

        QCOMPARE(toasts.size(), 2);
        QCOMPARE(toasts.last().first(), "The awards could not be saved");
        QCOMPARE(takeSnackBars(), QStringList());
        QCOMPARE(sketch(awardStore::read(1)), QStringList{"Old 6/2004 #ff0000"});
        QCOMPARE(state.awards()->at(0).name, "New");
    }

    void nothingIsWrittenAfterTheSession()
    {
        State state;
        endSession();
        state.save();
        QCOMPARE(keptFiles(), 0);
    }
};

QUORVAN_TEST(AwardsTest)
#include "tst_awards.moc"
