#pragma once
#include <QCoroTask>
#include <QVariant>
#include <QtQml/qqmlregistration.h>

// Which printer has which role, as the settings show and change it.
class PrinterRoles : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QStringList roles READ roles CONSTANT)
    Q_PROPERTY(QVariantMap printerNames READ printerNames NOTIFY changed) // by role, of those that have one
public:
    explicit PrinterRoles(QObject *parent = nullptr);

    QStringList roles() const;
    QVariantMap printerNames() const;
    Q_INVOKABLE QString label(const QString &role) const;

    Q_INVOKABLE void changeRolePrinter(const QString &role) { pick(role); }
    Q_INVOKABLE void resetRolePrinter(const QString &role);

Q_SIGNALS:
    void changed();

private:
    static QCoro::Task<void> pick(QString role);
};
