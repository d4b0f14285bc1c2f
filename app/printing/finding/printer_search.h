#pragma once
#include "printing/printers/saved_printer.h"
#include <QCoroTask>
#include <QObject>

// Looks for printers of one type: on the network, installed, or paired. Every sheet that lists some has one.
class PrinterSearch : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString type MEMBER type)
    Q_PROPERTY(QVariantList found READ foundValues NOTIFY foundChanged) // in the order of their answers
    Q_PROPERTY(bool searching READ searching NOTIFY searchingChanged)
public:
    using QObject::QObject;

    QCoro::Task<void> search(); // nothing while it is searching
    Q_INVOKABLE void start() { search(); }

    QList<SavedPrinter> found() const { return m_found; }
    QVariantList foundValues() const { return forScreen(m_found); }
    bool searching() const { return m_searching; }

    static bool isPrinter(const QString &bluetoothName);

    QString type;

Q_SIGNALS:
    void foundChanged();
    void searchingChanged();
    void finished();

private:
    QCoro::Task<void> scanNetwork();
    QCoro::Task<void> probe(QString ip);
    void setFound(const QList<SavedPrinter> &found);

    QList<SavedPrinter> m_found;
    bool m_searching = false;
};
