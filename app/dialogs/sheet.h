#pragma once
#include "core/answer.h"
#include <QObject>
#include <QPointer>
#include <QUrl>

class SheetScope;

// A question or a form over the pages. Its content is a page opened by name; the content closes it, with or
// without an answer, by Sheet.close(answer).
class Sheet : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Dialogs opens the sheets.")
    QML_ATTACHED(SheetScope)
    Q_PROPERTY(QUrl content READ content CONSTANT)
    Q_PROPERTY(QVariantMap properties MEMBER m_properties CONSTANT)
    Q_PROPERTY(Kind kind MEMBER m_kind CONSTANT)
    Q_PROPERTY(bool barrierDismissible MEMBER barrierDismissible CONSTANT)
    Q_PROPERTY(bool showCloseButton MEMBER showCloseButton CONSTANT)
    Q_PROPERTY(int order MEMBER order CONSTANT)
public:
    enum Kind { Adaptive, Animated, Popup }; // Animated: adaptive, with an entrance; Popup: a confirmation
    Q_ENUM(Kind)

    Sheet(const QString &name, const QVariantMap &properties, Kind kind, QObject *parent);
    static SheetScope *qmlAttachedProperties(QObject *item);

    QString name() const { return m_name; }
    QUrl content() const;
    Q_INVOKABLE void close(const QVariant &answer = {});

    bool barrierDismissible = true; // by a press outside or Escape
    bool showCloseButton = true;    // only where the sheet is a dialog
    int order = 0;                  // the later one lies on top
    Answer answer;

Q_SIGNALS:
    void closed();

private:
    QString m_name;
    QVariantMap m_properties;
    Kind m_kind;
};

// What lies in a sheet reaches the sheet by this; the view that shows the sheet sets it.
class SheetScope : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(Sheet *sheet READ sheet WRITE setSheet NOTIFY sheetChanged)
public:
    using QObject::QObject;

    Sheet *sheet() const;
    void setSheet(Sheet *sheet);
    Q_INVOKABLE void close(const QVariant &answer = {});

Q_SIGNALS:
    void sheetChanged();

private:
    QPointer<Sheet> m_sheet;
};
