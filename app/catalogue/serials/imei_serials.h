#pragma once
#include "catalogue/form/entry_list.h"
#include "catalogue/form/product_record.h"
#include <QCoroTask>

// The IMEI or serial numbers of a product's unsold pieces.
class ImeiSerials : public EntryList {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("They are made by their editor")
public:
    explicit ImeiSerials(QObject *parent) : EntryList(parent) {}

    void open(const ProductRecord &record);
    Q_INVOKABLE void addRow(const QString &value = {}); // an empty last row is used first
    Q_INVOKABLE void scan() { addScanned(); }

    QJsonArray form(const QList<ImeiDatum> &present) const;

private:
    QVariantMap faultsOf(const TypedValues &row) const override;
    QString nameKey() const override { return QStringLiteral("imei_number"); }
    bool beginsRows() const override { return true; }
    QCoro::Task<void> addScanned();

    QSet<QString> m_sold;
};
