#pragma once
#include <QQmlEngine>
#include <QValidator>

// The `validator` of an amount field: digits, and at most one point.
class DecimalInputFormatter : public QValidator {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int decimals MEMBER m_decimals NOTIFY changed) // at most
public:
    explicit DecimalInputFormatter(QObject *parent = nullptr) : QValidator(parent) {}
    State validate(QString &text, int &position) const override;

private:
    int m_decimals = 2;
};
