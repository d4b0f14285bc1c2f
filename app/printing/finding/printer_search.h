#pragma once
#include "printing/printers/printer_rows.h"
#include <QCoroTask>
#include <QObject>

// Looks for printers of one type: on the network, installed, or paired. Every sheet that lists some has one.
class PrinterSearch : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString type MEMBER type)
    Q_PROPERTY(RowListModel *found READ found CONSTANT) // in the order of their answers
    Q_PROPERTY(bool searching READ searching NOTIFY searchingChanged)
public:
    using QObject::QObject;

    QCoro::Task<void> search(); // nothing while it is searching
    Q_INVOKABLE void start() { search(); }

    PrinterRows *found() const { return m_found; }
    bool searching() const { return m_searching; }

    static bool isPrinter(const QString &bluetoothName);

    QString type;

Q_SIGNALS:
    void searchingChanged();
    void finished();

private:
    QCoro::Task<void> scanNetwork();
    QCoro::Task<void> probe(QString ip);

    PrinterRows *m_found = new PrinterRows(this);
    bool m_searching = false;
};
