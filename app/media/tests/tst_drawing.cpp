#include "core/storage/data_folder.h"
#include "core/theme.h"
#include "core/translation_provider.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "media/directories.h"
#include "media/editor/picture_edits.h"
#include "media/export/flatten.h"
#include "media/tests/toasts.h"
#include "media/tests/viewer_window.h"
#include "testing/kept_pictures.h"
#include "testing/testing.h"
#include <QImageWriter>
#include <QPainter>

using namespace Qt::StringLiterals;

static const QColor Ground(0x30, 0x40, 0x50), Red(0xFF, 0x52, 0x52), Yellow(0xFF, 0xEB, 0x3B),
    Green(0x4C, 0xAF, 0x50);

// With a white top left corner, once it is upright.
static QString photo(const QString &name, QSize upright, bool liesSideways = false)
{
    QImage image(upright, QImage::Format_RGB32);
    image.fill(Ground);
    QPainter(&image).fillRect(QRect({}, upright / 10), Qt::white);
    QImageWriter writer(DataFolder::path() + u'/' + name);
    if (liesSideways) writer.setTransformation(QImageIOHandler::TransformationRotate90);
    writer.write(liesSideways ? image.transformed(QTransform().rotate(-90)) : image);
    return writer.fileName();
}

// Around everything of that colour.
static QRect extentOf(const QColor &colour, const QImage &picture, QRect within = {})
{
    QRect extent;
    within = within.isNull() ? picture.rect() : within & picture.rect();
    for (int y = within.top(); y <= within.bottom(); ++y)
        for (int x = within.left(); x <= within.right(); ++x)
            if (isAlike(picture.pixel(x, y), colour)) extent |= QRect(x, y, 1, 1);
    return extent;
}

#define COMPARE_PLACES(actual, expected, slack)                                                              \
    do {                                                                                                     \
        const QRectF a = actual, e = expected;                                                               \
        if (std::max({qAbs(a.left() - e.left()), qAbs(a.top() - e.top()), qAbs(a.right() - e.right()),       \
                      qAbs(a.bottom() - e.bottom())}) > slack)                                               \
            QCOMPARE(a, e);                                                                                  \
    } while (false)

class EditorWindow : public ViewerWindow {
public:
    using ViewerWindow::ViewerWindow;

    bool open(const QStringList &files, bool asSheet = false)
    {
        const QVariantMap properties{{u"imageFiles"_s, files}};
        closed = asSheet ? Util::showAdaptiveSheet(u"PictureView"_s, properties)
                         : rootNavigator->push(u"PictureView"_s, properties);
        return QTest::qWaitFor([&] { return viewer() && shown("EditLayer") && showsColour(Ground); },
                               Patience);
    }

    // Buttons come and go with the tool, and get their places only with the next frame.
    bool click(const QString &text)
    {
        QEvent frame(QEvent::UpdateRequest);
        QCoreApplication::sendEvent(this, &frame);
        return ViewerWindow::click(text);
    }

    const Edits &edits() const { return viewer()->current()->edits()->values(); }

    // In shares of the picture's size.
    QPoint on(double x, double y) const
    {
        const QQuickItem *canvas = shown("EditLayer");
        return canvas->mapToScene({x * canvas->width(), y * canvas->height()}).toPoint();
    }

    QPoint onLabel() const { return shown("LabelGrip")->mapToScene({12, 12}).toPoint(); }

    bool addLabel(const QString &text, const QStringList &clicks = {})
    {
        if (!click(u"Add text"_s)) return false;
        for (const QString &button : clicks)
            if (!click(button)) return false;
        type(text);
        return click(u"Done"_s);
    }

    void turnWheel(QPoint at, int notches)
    {
        QWheelEvent wheel(at, at, {}, {0, 120 * notches}, {}, {}, Qt::NoScrollPhase, false);
        QCoreApplication::sendEvent(this, &wheel);
    }

    Answer closed;
};

class DrawingTest : public QObject {
    Q_OBJECT

private Q_SLOTS:
    void init() { QTest::failOnWarning(QRegularExpression(u"\\.qml(?!.*(no picture|Error decoding))"_s)); }
    void cleanup() { appContainer.clear(); }

    void editsLieAtTheRightPixelsOfTheFile_data()
    {
        QTest::addColumn<QSize>("size");
        QTest::addColumn<bool>("liesSideways");
        QTest::addColumn<QSize>("stored");
        QTest::addColumn<QString>("text");
        QTest::newRow("large") << QSize(3200, 2400) << false << QSize(1600, 1200) << u"Sold"_s;
        QTest::newRow("sideways") << QSize(900, 1200) << true << QSize(900, 1200) << u"बिक्री"_s;
    }

    void editsLieAtTheRightPixelsOfTheFile()
    {
        QFETCH(QSize, size);
        QFETCH(bool, liesSideways);
        QFETCH(QSize, stored);
        QFETCH(QString, text);
        QDir sent(Directories::imagesSentDirPath());
        sent.removeRecursively();
        EditorWindow window;
        QVERIFY(window.open({photo(u"photo.jpg"_s, size, liesSideways)}));
        const double factor = stored.width() / window.edits().canvasSize.width();

        QVERIFY(window.click(u"Draw"_s));
        window.drag(window.on(0.25, 0.25), window.on(0.75, 0.25));
        QVERIFY(window.click(u"Green"_s) && window.click(u"Thick"_s));
        window.clickAt(window.on(0.75, 0.75));
        QVERIFY(window.click(u"Done"_s));
        QVERIFY(window.addLabel(text, {u"Yellow"_s, u"Background"_s}));
        window.drag(window.onLabel(), window.onLabel() + window.on(0.25, 0.5) - window.on(0.15, 0.4));
        const QRect onScreen = extentOf(Yellow, window.grabWindow());
        COMPARE_PLACES(onScreen, QRect(window.on(0.25, 0.5), onScreen.size()), 2);

        QVERIFY(window.click(u"Send"_s) && window.find(u"Add more"_s));
        QImage file;
        EVENTUALLY(file.load(sent.filePath(QDir(sent.path()).entryList(QDir::Files).value(0))));
        QCOMPARE(file.size(), stored);
        const auto at = [&](double x, double y) { return QPointF(x * stored.width(), y * stored.height()); };
        const auto pen = [&](double width) { return QMarginsF(1, 1, 1, 1) * width * factor / 2; };
        COMPARE_PLACES(extentOf(Qt::white, file), QRectF(at(0, 0), at(0.1, 0.1)), 2);
        COMPARE_PLACES(extentOf(Red, file), QRectF(at(0.25, 0.25), at(0.75, 0.25)) + pen(7), 4);
        COMPARE_PLACES(extentOf(Green, file, QRect(at(0.6, 0.6).toPoint(), stored)),
                       QRectF(at(0.75, 0.75), QSizeF(0, 0)) + pen(14), 4);
        const QRect box = extentOf(Yellow, file);
        COMPARE_PLACES(box, QRectF(at(0.25, 0.5) - QPointF(10, 4) * factor, onScreen.size() * factor), 5);
        QVERIFY(extentOf(Qt::black, file, box).width() > (onScreen.width() - 30) * factor);
        keepPicture(file);
    }

    void aFileCentresAndBreaksTheLinesOfALabel()
    {
        const QString file = photo(u"plain.png"_s, {400, 400});
        const auto rendered = [&](const QString &text) {
            const TextItem label{.text = text, .color = Yellow, .position = {100, 100}};
            return QImage(flattenEntry(file, {.texts = {label}, .canvasSize = {400, 400}}).result());
        };
        const QImage two = rendered(u"HHHHHHHH\nH"_s);
        const QRect first = extentOf(Yellow, two, {0, 100, 400, 38}),
                    second = extentOf(Yellow, two, {0, 140, 400, 38});
        QVERIFY(qAbs(first.left() - 100) < 5 && qAbs(first.center().x() - second.center().x()) < 3);
        const QRect broken = extentOf(Yellow, rendered(u"HHHHHHHHH HHHHHHHHH"_s));
        QVERIFY(broken.height() > 50 && qAbs(broken.center().x() - 250) < 3);
    }

    void drawingKeepsThePageAndTheCanvas()
    {
        EditorWindow window({400, 720});
        QVERIFY(window.open({photo(u"a.png"_s, {400, 300}), photo(u"b.png"_s, {400, 300})}));
        QVERIFY(window.addLabel(u"Label"_s));
        QVERIFY(window.click(u"Draw"_s) && !window.find(u"Undo"_s) && !window.find(u"Add more"_s));
        window.drag(window.on(0.2, 0.45), window.on(0.5, 1.4));  // from the label, out of the picture
        window.drag(window.on(0.9, -0.2), window.on(0.1, -0.2)); // a swipe above it
        window.press(Qt::Key_Right);
        QCOMPARE(window.viewer()->currentIndex(), 0);
        QCOMPARE(window.edits().strokes.size(), 1);
        QCOMPARE(window.edits().strokes[0].points.last(), QPointF(200, 300));
        QCOMPARE(window.edits().texts[0].position, QPointF(60, 120));

        window.turnWheel(window.on(0.5, 0.5), 2);
        window.drag(window.on(0.3, 0.3), window.on(0.7, 0.3));
        COMPARE_PLACES(window.edits().strokes[1].points.boundingRect(), QRectF(120, 90, 160, 0), 1);
        QVERIFY(isAlike(window.grabWindow().pixelColor(window.on(0.6, 0.3)), Red));
        QVERIFY(window.click(u"Undo"_s) && window.click(u"Undo"_s) && !window.find(u"Undo"_s));
        QVERIFY(isAlike(window.grabWindow().pixelColor(window.on(0.6, 0.3)), Ground));
        QCOMPARE(window.edits().texts.size(), 1);

        window.hold(Qt::Key_Escape); // ends the drawing
        window.press(Qt::Key_Escape);
        QVERIFY(window.keepInput() && window.find(u"Add more"_s) && !window.closed.isGiven());
        window.press(Qt::Key_Right);
        QVERIFY(window.viewer()->currentIndex() == 1 && !window.edits().hasEdits());
    }

    void labelsAreMovedSizedEditedAndDeleted()
    {
        EditorWindow window({400, 720});
        QVERIFY(window.open({photo(u"a.png"_s, {400, 300}), photo(u"b.png"_s, {400, 300})}, true));
        QVERIFY(window.addLabel(u"  "_s) && !window.edits().hasEdits());
        QVERIFY(window.addLabel(u" under "_s) && window.addLabel(u"over"_s));
        QTest::mouseClick(&window, Qt::RightButton, {}, window.onLabel());
        EVENTUALLY(window.edits().texts.size() == 1);
        const auto label = [&] { return window.edits().texts.value(0); };
        QCOMPARE(label().text, u"under"_s);

        window.turnWheel(window.onLabel(), 1);
        QCOMPARE(label().scale, 1.05);
        QCOMPARE(window.shown("ZoomView")->property("zoom"), 1);
        window.drag(window.onLabel(), {399, 700});
        QCOMPARE(label().position, QPointF(376, 276));
        window.drag(window.onLabel(), window.onLabel() - QPoint(300, 100)); // turns no page
        QCOMPARE(label().position, QPointF(76, 176));

        window.clickAt(window.onLabel());
        window.type(u" not"_s);
        window.hold(Qt::Key_Escape);
        QVERIFY(!window.find(u"Aa"_s) && label().text == u"under");
        window.clickAt(window.onLabel());
        for (const QString &style : {u"Aa"_s, u"AA"_s, u"Sr"_s, u"Mo"_s, u"Aa"_s})
            QVERIFY(window.click(style));
        window.clickAt(window.shown("SizeSlider")->mapToScene({20, 2}).toPoint());
        window.press(Qt::Key_Return);
        window.type(u"it"_s);
        QVERIFY(window.click(u"Done"_s));
        QCOMPARE(label().text, u"under\nit"_s);
        QVERIFY(label().fontStyle == TextFontStyle::bold && label().fontSize == 64);
        QVERIFY(label().scale == 1.05 && label().position == QPointF(76, 176));

        window.spread(window.onLabel() + QPoint(80, 30), 20, 80);
        QVERIFY2(label().scale > 1.1, qPrintable(QString::number(label().scale)));
        QCOMPARE(window.shown("ZoomView")->property("zoom"), 1);

        QTest::mousePress(&window, Qt::LeftButton, {}, window.onLabel());
        EVENTUALLY(!window.edits().hasEdits());
        QTest::mouseRelease(&window, Qt::LeftButton);
        QVERIFY(!window.find(u"Aa"_s));
    }

    void labelsKeepWithinBounds()
    {
        PictureEdits edits;
        edits.addText({.text = u"early"_s});
        const TextItem &label = edits.values().texts[0];
        QCOMPARE(label.position, QPointF(45, 160));
        edits.setCanvasSize({20, 100});
        edits.setCanvasSize({800, 600});
        QCOMPARE(label.position, QPointF(0, 76));
        for (const auto &[factor, limit] : {std::pair(2.0, 6.0), std::pair(0.1, 0.4)}) {
            for (int step = 0; step < 100; ++step)
                edits.pinchText(0, factor);
            QCOMPARE(label.scale, limit);
        }
        QCOMPARE(TextItem::contrastOf(Yellow), QColor(Qt::black));
        QCOMPARE(TextItem::contrastOf(QColor(0xFF, 0x98, 0)), QColor(Qt::white));
    }

    void aCropDeletesStrokesAndKeepsLabels()
    {
        EditorWindow window;
        const QString file = photo(u"wide.png"_s, {800, 400});
        QVERIFY(window.open({file}));
        MediaEntry *entry = window.viewer()->current();
        entry->edits()->panStart({5, 5}, Red, 7);
        entry->edits()->addText({.text = u"kept"_s});
        entry->edits()->moveText(0, 900, 0);
        QVERIFY(window.click(u"Crop"_s) && window.click(u"Cancel"_s));
        EVENTUALLY(!window.find(u"Cancel"_s));

        QVERIFY(window.click(u"Crop"_s));
        EVENTUALLY(window.shown("CropFrame"));
        QVERIFY(entry->file() == file && entry->edits()->hasStrokes());
        window.grabWindow(); // lays it out
        const QQuickItem *frame = window.shown("CropFrame");
        const auto on = [&](double x) {
            return frame->mapToScene({x * frame->width(), frame->height() / 2}).toPoint();
        };
        window.drag(on(0), on(0.5));
        QVERIFY(window.click(u"Done"_s));
        EVENTUALLY(entry->file() != file && window.edits().canvasSize == QSizeF(664, 664));
        QCOMPARE(QImage(entry->file()).size(), QSize(400, 400));
        QVERIFY(!entry->edits()->hasStrokes());
        QCOMPARE(window.edits().texts[0].position.x(), 640);
    }

    void theCropperIsGrippedByItsCorners()
    {
        EditorWindow window({400, 720});
        QVERIFY(window.open({photo(u"logo@2x.png"_s, {200, 200})}) && window.click(u"Crop"_s));
        EVENTUALLY(window.shown("CropFrame") && window.isAtRest());
        const QQuickItem *frame = window.shown("CropFrame");
        const QPoint outside(-4, -4);
        window.drag(frame->mapToScene({0, 0}).toPoint() + outside,
                    frame->mapToScene(frame->boundingRect().center()).toPoint() + outside);
        const MediaEntry *entry = window.viewer()->current();
        const QString whole = entry->file();
        QVERIFY(window.click(u"Done"_s));
        EVENTUALLY(entry->file() != whole);
        const QImage cut(entry->file());
        QCOMPARE(cut.size(), QSize(100, 100));
        QCOMPARE(extentOf(Ground, cut), cut.rect()); // "@2x" means nothing to a file of the user
    }

    void aLabelIsMadeWithKeysAlone()
    {
        EditorWindow window({400, 720});
        QVERIFY(window.open({photo(u"a.png"_s, {400, 300}), photo(u"b.png"_s, {400, 300})}));
        const auto tabTo = [&](const QString &text, Qt::KeyboardModifiers modifiers = {}) {
            for (int step = 0; step < 30; ++step) {
                window.press(modifiers ? Qt::Key_Backtab : Qt::Key_Tab, modifiers);
                if (window.activeFocusItem()->property("text") == text) return true;
            }
            return false;
        };
        QVERIFY(tabTo(u"Add text"_s));
        window.hold(Qt::Key_Return);
        window.type(u"Sold"_s);
        window.press(Qt::Key_Left, Qt::AltModifier);
        QVERIFY(!window.closed.isGiven());
        QVERIFY(tabTo(u"Yellow"_s));
        window.press(Qt::Key_Space);
        QVERIFY(tabTo(u"Done"_s, Qt::ShiftModifier));
        window.hold(Qt::Key_Return);
        QVERIFY(!window.find(u"Aa"_s));
        QCOMPARE(window.edits().texts.value(0).text, u"Sold"_s);
        QCOMPARE(window.edits().texts[0].color, Yellow);
        QCOMPARE(window.activeFocusItem()->property("text"), u"Add text"_s);

        QVERIFY(tabTo(u"Draw"_s));
        window.hold(Qt::Key_Return);
        QVERIFY(window.find(u"Thick"_s));
    }

    void theKeyboardOutlivesWhatInterruptsALabel()
    {
        EditorWindow window({400, 720});
        QVERIFY(window.open({photo(u"a.png"_s, {400, 300})}) && window.click(u"Add text"_s));
        dialogs::childPopup(u"ConfirmSheet"_s, {{u"title"_s, u"Meanwhile"_s}});
        EVENTUALLY(window.find(u"Meanwhile"_s));
        openDialogs->closeSheets();
        EVENTUALLY(!window.find(u"Meanwhile"_s) && window.activeFocusItem()->inherits("QQuickTextArea"));
        window.type(u"Sold"_s);
        QVERIFY(window.click(u"Done"_s));
        QCOMPARE(window.edits().texts.value(0).text, u"Sold"_s);

        QVERIFY(window.click(u"Add text"_s));
        const Answer over = rootNavigator->push(u"Beneath"_s);
        EVENTUALLY(!window.find(u"Aa"_s));
        window.press(Qt::Key_Escape);
        QVERIFY(over.isGiven());

        QVERIFY(window.click(u"Add text"_s));
        rootNavigator->stack().last()->close();
        EVENTUALLY(!window.find(u"Aa"_s) && !window.viewer());
        window.press(Qt::Key_Escape);
        QVERIFY(panelNavProvider->stack().isEmpty());
    }

    void aCropThatFailsSaysSo()
    {
        EditorWindow window;
        Toasts toasts;
        const QString file = photo(u"going.png"_s, {80, 40});
        QVERIFY(window.open({file}) && window.click(u"Crop"_s));
        EVENTUALLY(window.shown("CropFrame"));
        QFile::resize(file, 0);
        QVERIFY(window.click(u"Done"_s));
        EVENTUALLY(!window.find(u"Cancel"_s));
        QCOMPARE(toasts.take(), {u"Could not crop image"_s});
        QCOMPARE(window.viewer()->current()->file(), file);

        QFile::rename(file, file + u".jpg"_s);
        window.viewer()->current()->replacePicture(file + u".jpg"_s);
        QVERIFY(window.click(u"Crop"_s));
        EVENTUALLY(!toasts.isEmpty() && !window.find(u"Cancel"_s));
    }

    void pictures()
    {
        if (!arePicturesKept()) QSKIP("no folder is named for them");
        for (const auto &[width, asSheet] : {std::pair(1280, false), {400, false}, {1280, true}}) {
            theme->choose(asSheet ? Theme::Dark : Theme::Light);
            EditorWindow window({width, 720});
            const auto keep = [&, width = width, asSheet = asSheet](const char *name) {
                window.keepPicture(u"%1 %2 %3"_s.arg(width).arg(asSheet).arg(QLatin1String(name)));
            };
            QVERIFY(window.open({photo(u"a.png"_s, {800, 600}), photo(u"b.png"_s, {600, 800})}, asSheet));
            QVERIFY(window.click(u"Add text"_s));
            keep("1 hint");
            window.type(u"Fresh today"_s);
            window.press(Qt::Key_Return);
            window.type(u"ताज़ा मिठाई"_s);
            QVERIFY(window.click(u"Background"_s) && window.click(u"Yellow"_s));
            keep("2 text");
            QVERIFY(window.click(u"Done"_s) && window.click(u"Draw"_s));
            window.drag(window.on(0.2, 0.2), window.on(0.8, 0.35));
            keep("3 draw");
            QVERIFY(window.click(u"Done"_s) && window.click(u"Crop"_s));
            keep("4 crop");
            QVERIFY(window.click(u"Cancel"_s) && window.click(u"b.png"_s));
            translationProvider->changeLanguage(u"hi"_s);
            keep("5 strip");
            QVERIFY(window.click(qsTr("addlabel")));
            window.type(u"आज की ताज़ा मिठाई, आधे दाम पर, केवल शाम तक"_s);
            keep("6 long");
            translationProvider->changeLanguage(u"en"_s);
            openDialogs->closeSheets();
        }
    }
};

QUORVAN_TEST(DrawingTest)
#include "tst_drawing.moc"
