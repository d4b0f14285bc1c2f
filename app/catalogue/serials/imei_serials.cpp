#include "catalogue/serials/imei_serials.h"
#include "catalogue/codes/scan_qr.h"
#include "core/translation_service.h"
#include <QPointer>

using namespace Qt::StringLiterals;

static QList<QVariantMap> unsoldRows(const QList<ImeiDatum> &pieces)
{
    QList<QVariantMap> rows;
    for (const ImeiDatum &piece : pieces)
        if (!piece.isSold()) rows.append({{u"id"_s, piece.id}, {u"imei_number"_s, piece.imeiNumber}});
    return rows;
}

void ImeiSerials::open(const ProductRecord &record)
{
    const QList<ImeiDatum> &pieces = record.listed.imei;
    for (const ImeiDatum &piece : pieces)
        if (piece.isSold()) m_sold.insert(piece.imeiNumber.toCaseFolded());
    EntryList::open(unsoldRows(pieces), record.fixedLists & ProductRecord::SerialNumbers);
}

void ImeiSerials::addRow(const QString &value)
{
    TypedValues *row = count() && rows().last()->text(nameKey()).isEmpty() ? rows().last() : append({});
    row->set(nameKey(), value.trimmed());
    Q_EMIT wantsKeyboard(row);
}

QCoro::Task<void> ImeiSerials::addScanned()
{
    const QPointer self = this;
    const QString code = co_await scanQR();
    if (self && !code.isEmpty()) addRow(code);
}

QVariantMap ImeiSerials::faultsOf(const TypedValues &row) const
{
    if (row.changes().isEmpty() || !m_sold.contains(row.text(nameKey()).toCaseFolded())) return {};
    return {{nameKey(), qsTr("serialsoldbefore")}};
}

QJsonArray ImeiSerials::form(const QList<ImeiDatum> &present) const
{
    const QList<QVariantMap> rows = laidOver(unsoldRows(present));
    QSet<QString> stored; // meanwhile, at another till
    for (const QVariantMap &row : rows)
        if (row.contains(u"id"_s)) stored.insert(row[nameKey()].toString());

    QJsonArray list;
    for (const QVariantMap &row : rows)
        if (row.contains(u"id"_s) || !stored.contains(row[nameKey()].toString()))
            list.append(QJsonObject::fromVariantMap(row));
    return list;
}
