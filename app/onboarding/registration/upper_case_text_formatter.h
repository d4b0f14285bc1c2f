#pragma once
#include <QValidator>
#include <QtQml/qqmlregistration.h>

// The `validator` of a field whose text turns into capitals as it is typed.
class UpperCaseTextFormatter : public QValidator {
    Q_OBJECT
    QML_ELEMENT
public:
    explicit UpperCaseTextFormatter(QObject *parent = nullptr) : QValidator(parent) {}
    State validate(QString &text, int &position) const override;
};
