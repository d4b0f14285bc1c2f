#pragma once
#include "core/pages/this_page.h"

class SheetScope;

// A question or a form over the pages. Its content is a page opened by name.
class Sheet : public OpenPage {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Dialogs opens the sheets.")
    QML_ATTACHED(SheetScope)
    Q_PROPERTY(Kind kind MEMBER m_kind CONSTANT)
    Q_PROPERTY(bool barrierDismissible MEMBER barrierDismissible CONSTANT)
    Q_PROPERTY(bool showCloseButton MEMBER showCloseButton CONSTANT)
    Q_PROPERTY(int order MEMBER order CONSTANT)
    Q_PROPERTY(bool isHeldUp READ isHeldUp NOTIFY heldUp)
public:
    enum Kind { Adaptive, Animated, Popup }; // Animated: adaptive, with an entrance; Popup: a confirmation
    Q_ENUM(Kind)

    Sheet(const QString &name, const QVariantMap &properties, Kind kind, QObject *parent);
    static SheetScope *qmlAttachedProperties(QObject *item);

    bool barrierDismissible = true; // by a press outside or a back key
    bool showCloseButton = true;    // only where the sheet is a dialog
    int order = 0;                  // the later one lies on top

    // What came behind it could not end it, for it lacks something. A press beside it is no answer to that.
    bool isHeldUp() const { return m_isHeldUp; }
    void holdUp();

Q_SIGNALS:
    void heldUp();

private:
    Kind m_kind;
    bool m_isHeldUp = false;
};

// Sheet.sheet is ThisPage.page where that is a sheet, and null elsewhere.
class SheetScope : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(Sheet *sheet READ sheet CONSTANT)
public:
    using QObject::QObject;

    Sheet *sheet() const { return qobject_cast<Sheet *>(ThisPage::of(parent())); }
};
