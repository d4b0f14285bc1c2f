#pragma once
#include <QQmlEngine>
#include <QValidator>

// The `validator` of an amount field: digits, at most one point, at most two digits after it.
class DecimalInputFormatter : public QValidator {
    Q_OBJECT
    QML_ELEMENT
public:
    explicit DecimalInputFormatter(QObject *parent = nullptr) : QValidator(parent) {}
    State validate(QString &text, int &position) const override;
};
