#pragma once
#include "core/provider.h"
#include <QColor>
#include <QObject>
#include <optional>

class Theme;
inline constexpr Provider<Theme> theme;

// The look: light or dark, the accent colour, and the few sizes that everything is built from. Screens take
// every colour from here.
class Theme : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(bool darkMode READ darkMode NOTIFY changed)
    Q_PROPERTY(QColor primaryColor READ primaryColor NOTIFY changed) // the accent, to fill a surface with
    Q_PROPERTY(QColor accent READ accent NOTIFY changed) // the accent, for text, icons and lines on the page
    Q_PROPERTY(QColor page READ page NOTIFY changed)
    Q_PROPERTY(QColor raised READ raised NOTIFY changed)     // menus and lists that lie above the page
    Q_PROPERTY(QColor filled READ filled NOTIFY changed)     // boxes and search fields within a page or sheet
    Q_PROPERTY(QColor skeleton READ skeleton NOTIFY changed) // shapes in place of what is loading
    Q_PROPERTY(QColor text READ text NOTIFY changed)
    Q_PROPERTY(QColor muted READ muted NOTIFY changed) // less important text, hints, resting icons
    Q_PROPERTY(QColor line READ line NOTIFY changed)   // borders of fields and boxes
    Q_PROPERTY(QColor divider READ divider NOTIFY changed)
    Q_PROPERTY(QColor edge READ edge NOTIFY changed)       // of a card, quieter than that of a field
    Q_PROPERTY(QColor chatAccent READ chatAccent CONSTANT) // where a caption or message is typed
    Q_PROPERTY(QColor danger READ danger CONSTANT)
    Q_PROPERTY(QColor failure READ failure CONSTANT) // says that something has gone wrong
    Q_PROPERTY(QColor success READ success CONSTANT)
    Q_PROPERTY(QColor good READ good CONSTANT)             // paid, received, to be had
    Q_PROPERTY(QColor pending READ pending NOTIFY changed) // not done yet, such as a review or a payment
    Q_PROPERTY(QColor alert READ alert CONSTANT)           // owed, running out, suspended
    Q_PROPERTY(QColor notice READ notice NOTIFY changed)   // what appears for a moment over everything
    Q_PROPERTY(QColor paper READ paper CONSTANT) // what is printed or scanned is the same in both themes
    Q_PROPERTY(QColor ink READ ink CONSTANT)
    Q_PROPERTY(QColor stage READ stage CONSTANT) // and so is what frames a picture or dims a page
    Q_PROPERTY(QColor stageText READ stageText CONSTANT)
public:
    QUORVAN_PROVIDED(Theme, theme)
    enum Choice { FollowSystem, Light, Dark };
    Q_ENUM(Choice)
    enum TextSize { Tiny = 10, Small = 12, Body = 14, Title = 16, Heading = 20 };
    Q_ENUM(TextSize)
    enum Space { Tight = 4, Close = 8, Near = 12, Apart = 16, Far = 24 };
    Q_ENUM(Space)
    enum Shape { FieldHeight = 44, ButtonHeight = 50, FieldRadius = 6, ButtonRadius = 10, BoxRadius = 12 };
    Q_ENUM(Shape)

    bool darkMode() const { return m_dark; }
    QColor primaryColor() const { return m_primaryColor; }
    QColor accent() const;
    QColor page() const;
    QColor raised() const;
    QColor filled() const;
    QColor skeleton() const;
    QColor pending() const;
    QColor notice() const;
    QColor text() const;
    QColor muted() const;
    QColor line() const;
    QColor divider() const;
    QColor edge() const;
    static QColor chatAccent() { return QColor(u"#05A585"); }
    static QColor danger() { return QColor(u"#F44336"); }
    static QColor failure() { return QColor(u"#FF5252"); }
    static QColor success() { return QColor(u"#4CAF50"); }
    static QColor good() { return QColor(u"#16A34A"); }
    static QColor alert() { return QColor(u"#EC3B10"); }
    static QColor paper() { return QColor(u"#FFFFFF"); }
    static QColor ink() { return QColor(u"#000000"); }
    static QColor stage() { return QColor(u"#000000"); }
    static QColor stageText() { return QColor(u"#FFFFFF"); }

    Q_INVOKABLE static QColor textOn(const QColor &surface); // black or white, whichever can be read
    // The shade of a colour that can be read on that ground.
    Q_INVOKABLE static QColor textIn(const QColor &colour, const QColor &ground);
    Q_INVOKABLE static QColor userColor(qint64 id); // of an avatar: always the same for the same id

    // How a surface looks under the mouse: a little away from its own colour.
    Q_INVOKABLE QColor touched(const QColor &surface, bool hovered, bool pressed) const;

    Q_INVOKABLE Theme::Choice choice() const;
    Q_INVOKABLE void choose(Theme::Choice choice); // stored for the next start
    void applyStored();
    void changeAccent(const QString &hex); // by the server; a text that is no colour changes nothing

Q_SIGNALS:
    void changed();

private:
    Theme();
    bool eventFilter(QObject *application, QEvent *event) override;

    bool m_dark = false;
    QColor m_primaryColor;
};
