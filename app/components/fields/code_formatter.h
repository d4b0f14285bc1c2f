#pragma once
#include <QQmlEngine>
#include <QValidator>

// The `validator` of a field for a code or number that others have to find again: a Hindi keyboard's digits
// become those that scanners read and banks print.
class CodeFormatter : public QValidator {
    Q_OBJECT
    QML_ELEMENT
public:
    explicit CodeFormatter(QObject *parent = nullptr) : QValidator(parent) {}
    State validate(QString &text, int &position) const override;
};
