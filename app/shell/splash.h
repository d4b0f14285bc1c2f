#pragma once
#include <QCoroTask>
#include <QObject>
#include <QtQml/qqmlregistration.h>

// Finds out, while the brand is shown, with which page the program begins.
class Splash : public QObject {
    Q_OBJECT
    QML_ELEMENT
public:
    explicit Splash(QObject *parent = nullptr);

private:
    QCoro::Task<void> goOn();
};
