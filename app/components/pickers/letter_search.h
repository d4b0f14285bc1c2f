#pragma once
#include "components/pickers/choices.h"

// Hears the letters typed on a list, as lists do everywhere: what is typed without a pause is how the wanted
// row begins, and the same letter again means the next such row.
class LetterSearch : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Choices *choices MEMBER m_choices REQUIRED)
public:
    using QObject::QObject;

    Q_INVOKABLE int rowFor(const QString &letter, int current); // -1: none
    Q_INVOKABLE void beginAfresh() { m_typed.clear(); }

private:
    int next(int row, const QByteArray &beginning) const; // from this row on, and then from the top

    QPointer<Choices> m_choices;
    QByteArray m_typed; // so far, as far as there is such a row
    qint64 m_typedAt = 0;
};
