#pragma once
#include "core/pages/open_page.h"

// The page that something lies in, be it a sheet, the whole window or a pane, on top or under others.
//
//     onClicked: ThisPage.close(party)              ThisPage::close(this, party);
//     ThisPage.unsaved: note.length > 0             ThisPage::setUnsaved(this, true);
//
// In C++ `this` is an object that the page's QML has made, or a child of one; its constructor is too early.
// Without a window, make the page its parent. Outside any page nothing happens.
class ThisPage : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Use it as an attached property.")
    QML_ATTACHED(ThisPage)
    Q_PROPERTY(OpenPage *page READ page CONSTANT)
    Q_PROPERTY(bool unsaved READ unsaved WRITE setUnsaved NOTIFY unsavedChanged)
    Q_PROPERTY(QObject *cancelButton READ cancelButton WRITE setCancelButton) // Escape presses it
    // It stays until it closes, though the right to it is withdrawn: a customer stands there with goods or
    // money.
    Q_PROPERTY(bool isFinishedFirst READ isFinishedFirst WRITE setFinishedFirst)
    Q_PROPERTY(OpenPage *shows MEMBER m_shows) // set by the root of a file that loads a page's screen
public:
    using QObject::QObject;
    static ThisPage *qmlAttachedProperties(QObject *object) { return new ThisPage(object); }

    static OpenPage *of(const QObject *object);
    static bool isClosed(const QObject *object); // it outlives its page by a moment; null: it has gone, too
    static void close(const QObject *object, const QVariant &answer = {});
    static void setUnsaved(const QObject *object, bool unsaved);

    OpenPage *page() const { return of(parent()); }
    Q_INVOKABLE void close(const QVariant &answer = {}) { close(parent(), answer); }
    bool unsaved() const { return m_unsaved; }
    void setUnsaved(bool unsaved);
    QObject *cancelButton() const;
    void setCancelButton(QObject *button);
    bool isFinishedFirst() const;
    void setFinishedFirst(bool isFirst);

Q_SIGNALS:
    void unsavedChanged();

private:
    QPointer<OpenPage> m_shows;
    bool m_unsaved = false;
};
