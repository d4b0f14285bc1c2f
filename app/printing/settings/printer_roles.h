#pragma once
#include "printing/printers/saved_printer.h"
#include <QCoroTask>

// Which printer has which role, as the settings show and change it.
class PrinterRoles : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QStringList roles READ roles CONSTANT)
    Q_PROPERTY(QVariantMap printerNames READ printerNames NOTIFY changed) // by role, of those that have one
    Q_PROPERTY(QVariantMap onlyPrinter READ onlyPrinter NOTIFY changed) // by role, where it is taken unasked
    Q_PROPERTY(bool isThereAChoice READ isThereAChoice NOTIFY changed)  // else a reset makes nothing ask
    Q_PROPERTY(bool billsArePages READ billsArePages NOTIFY changed)    // through the system's dialog
public:
    explicit PrinterRoles(QObject *parent = nullptr);

    QStringList roles() const;
    QVariantMap printerNames() const;
    QVariantMap onlyPrinter() const;
    bool isThereAChoice() const;
    bool billsArePages() const;
    Q_INVOKABLE QString label(const QString &role) const;

    Q_INVOKABLE void changeRolePrinter(const QString &role) { pick(role); }
    Q_INVOKABLE void resetRolePrinter(const QString &role);
    Q_INVOKABLE void printBillsAsPages();

Q_SIGNALS:
    void changed();

private:
    static QCoro::Task<void> pick(QString role);
    static void tell(const QString &role, const SavedPrinter &printer);
};
