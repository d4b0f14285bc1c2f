#pragma once
#include <QQuickView>

class QQuickItem;

// While it lives, motion runs 20 times as fast.
class QuickMotion {
public:
    QuickMotion();
    ~QuickMotion();
    Q_DISABLE_COPY_MOVE(QuickMotion)
};

// The real window with all its layers, worked by real mouse and key events. What a test opens with
// rootNavigator appears in it.
//
//     TestWindow window({400, 720});
//     rootNavigator->push(u"LoginScreen"_s);
//     window.type(u"9876543210"_s);
//     window.click(u"Get OTP"_s);
class TestWindow : public QQuickView {
    Q_OBJECT
public:
    explicit TestWindow(QSize size = {1280, 720});
    ~TestWindow() override;

    // The topmost thing on screen that reads so, be it a text, a button or the hint of a field; null: none.
    // "INV-*" is what begins so.
    QQuickItem *find(const QString &text) const;

    // All texts in their order, with "|" between them; also what has to be scrolled to.
    QString read() const;

    bool isAtRest();                                  // nothing moves, and nothing waits to be drawn
    static bool hasJustMoved(const QQuickItem *item); // by itself: for a moment it takes no press

    std::optional<QPoint> placeOf(const QString &text); // its middle, once it has come to rest
    bool click(const QString &text);                    // false: no such thing
    void clickAt(QPoint position);
    bool touch(const QString &text); // with a finger
    void lookFirst(); // the next click or key is no second one, by its time, for which nobody waits
    void type(const QString &text);
    void scan(const QString &code); // as a hand scanner types it, with Enter
    static int keyOf(QChar character);
    void press(Qt::Key key, Qt::KeyboardModifiers modifiers = {});
    void hold(Qt::Key key, Qt::KeyboardModifiers modifiers = {}); // so long that it repeats

    bool isBusy = false; // as a computer that hands on all keys in one moment

    bool awaitsPicture() const;
    void keepPicture(const QString &name = {}); // once it has come to rest; see testing/kept_pictures.h

    // One of these as a text: "click Save", "touch Save", "type 12.50", "scan 8901" or "press Escape". A text
    // of ours may be named by its key. False: there is no such thing to click, or no such step.
    bool take(const QString &step);

private:
    void strike(int key, const QString &text, Qt::KeyboardModifiers modifiers = {}, int repeats = 0);

    // Goes on from window to window, and lies far from the times that a test gives to keys of its own.
    static inline quint64 m_keyTime = 3'600'000;
    static constexpr int scannersPace = 2;
    int m_keyPace = 80; // ms from a press to its release, and on to the next press
};
