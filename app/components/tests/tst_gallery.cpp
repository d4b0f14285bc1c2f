/*
 * Checks that the texts of the gallery page have room in a narrow and a wide window, in each
 * language the provider lists. The item tree is walked to gather the visible texts with their
 * places in the scene, and these are then held against the window's sides and against one another.
 * Problems come back as short sentences, so that a failing comparison prints which texts are at
 * fault.
 */
#include "core/translation_provider.h"
#include "core/translation_service.h"
#include "navigation/root_navigator.h"
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

struct Shown {
    QString text;
    QRectF place;
};

// The texts that can be read, as far as what they lie in lets them be seen.
static void collect(const QQuickItem *item, QRectF within, QList<Shown> &found)
{
    // Children of an invisible or fully transparent item can't be seen either, so the walk ends
    // here for the whole branch.
    if (!item->isVisible() || item->opacity() == 0) return;
    // The area is this call's own copy: a clip narrows it for the item's descendants but not for
    // its siblings.
    if (item->clip()) within &= item->mapRectToScene(item->boundingRect());
    const QString text = item->property("text").toString();
    if (item->inherits("QQuickText") && !text.isEmpty()) {
        // The written part can be smaller than the item; taking the whole item would report
        // overlaps of mere empty space.
        QRectF place(0, 0, item->property("contentWidth").toReal(), item->property("contentHeight").toReal());
        place.moveCenter(item->boundingRect().center());
        if (item->property("horizontalAlignment").toInt() == Qt::AlignLeft) place.moveLeft(0);
        place = item->mapRectToScene(place);
        if (place.intersects(within)) found.append({text, place & within});
    }
    for (const QQuickItem *child : item->childItems())
        collect(child, within, found);
}

// Texts that the window cuts off, or that lie on another one.
static QStringList faults(const QQuickWindow &window)
{
    QList<Shown> texts;
    // The first area reaches far beyond the window, so that a text outside it is still gathered
    // and can be reported.
    collect(window.contentItem(), QRectF(-1e5, -1e5, 2e5, 2e5), texts);
    QStringList faults;
    for (qsizetype i = 0; i < texts.size(); ++i) {
        const auto &[text, place] = texts[i];
        if (place.left() < 0 || place.right() > window.width()) faults += text + u" is cut off"_s;
        const QRectF letters = place.adjusted(1, 3, -1, -3); // without the space around them
        for (qsizetype j = 0; j < i; ++j)
            if (letters.intersects(texts[j].place.adjusted(1, 3, -1, -3)))
                faults += text + u" lies on "_s + texts[j].text;
    }
    return faults;
}

class GalleryTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void cleanup()
    {
        rootNavigator->reset();
        TranslationService::instance().changeLanguage(u"en"_s);
    }

    void textsHaveRoom_data()
    {
        QTest::addColumn<int>("width");
        QTest::addColumn<QString>("language");
        for (const int width : {400, 1280})
            for (const QString &language : translationProvider->languages().keys())
                QTest::addRow("%d %s", width, qPrintable(language)) << width << language;
    }

    void textsHaveRoom()
    {
        QFETCH(int, width);
        QFETCH(QString, language);
        TranslationService::instance().changeLanguage(language);
        TestWindow window({width, 700});
        rootNavigator->push(u"ComponentGallery"_s);
        QTRY_VERIFY(window.find(u"Messages, sheets and waits"_s));
        QTRY_COMPARE(faults(window).join(u'\n'), QString());
    }
};

QUORVAN_TEST(GalleryTest)
#include "tst_gallery.moc"
