#pragma once
#include <QPointer>
#include <optional>

// The text and selection of a text field or area at one moment.
class FieldState {
public:
    static std::optional<FieldState> of(QObject *field); // nothing: it is no text field
    void putBack() const;                                // as if the user had done it

private:
    QPointer<QObject> m_field;
    QString m_text;
    int m_anchor = 0;
    int m_cursor = 0;
};
