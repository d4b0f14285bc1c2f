#pragma once
#include <QQmlEngine>
#include <QValidator>

// The `validator` of a field for a number that is called or typed off, not calculated with: it keeps the
// digits of what is typed or pasted. Of a whole phone number it leaves out what stands before the number:
// "+91 98765 43210" becomes 9876543210.
class DigitInputFormatter : public QValidator {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int digits MEMBER m_digits NOTIFY changed) // at most
    Q_PROPERTY(QString dialCode MEMBER m_dialCode NOTIFY changed)
public:
    explicit DigitInputFormatter(QObject *parent = nullptr) : QValidator(parent) {}
    State validate(QString &text, int &position) const override;

    // What such a field keeps of a text.
    static QString digitsOf(const QString &text, const QString &dialCode, int digits = 10);

private:
    int m_digits = 10;
    QString m_dialCode;
};
