#include "catalogue/labels/label_preview.h"
#include "catalogue/labels/label_painter.h"
#include "catalogue/labels/label_printing.h"
#include "core/translation_service.h"
#include "printing/printers/printer_role.h"
#include "printing/printers/saved_printers_store.h"
#include <QPointer>

using labelPainter::Obstacle;

LabelPreview::LabelPreview(QObject *parent) : QObject(parent)
{
    connect(savedPrintersStore.operator->(), &SavedPrintersStore::changed, this,
            &LabelPreview::printerChanged);
}

QVariantList LabelPreview::rolls() const
{
    QVariantList rolls;
    for (const LabelRoll roll : LabelRoll::all())
        rolls += QVariant::fromValue(roll);
    return rolls;
}

void LabelPreview::setRoll(LabelRoll roll)
{
    if (std::exchange(m_roll, roll) == roll) return;
    roll.remember();
    Q_EMIT changed();
}

QString LabelPreview::printerName() const
{
    const auto printer = savedPrintersStore->find(savedPrintersStore->getRolePrinterId(printerRole::barcode));
    return printer ? printer->name : QString();
}

QString LabelPreview::whyNotPrinted(const BarcodeLabel &label, const LabelRoll &roll) const
{
    const Obstacle obstacle = labelPainter::obstacle(label, roll);
    if (obstacle == Obstacle::None) return {};
    return obstacle == Obstacle::TooLong ? qsTr("labelcodetoolong") : qsTr("labelcodeunfit");
}

void LabelPreview::changePrinter()
{
    labelPrinting::choosePrinter(true);
}

void LabelPreview::print()
{
    send(labelPrinting::print);
}

void LabelPreview::savePdf()
{
    send(labelPrinting::savePdf);
}

BarcodeLabels LabelPreview::labelsThatPrint(bool prints) const
{
    BarcodeLabels labels;
    for (const QVariant &given : m_labels) {
        const auto label = given.value<BarcodeLabel>();
        if ((labelPainter::obstacle(label, m_roll) == Obstacle::None) == prints) labels += label;
    }
    return labels;
}

QCoro::Task<void> LabelPreview::send(QCoro::Task<bool> (*way)(LabelOutput))
{
    const LabelOutput output{labelsThatPrint(true), m_roll};
    if (output.labels.isEmpty() || std::exchange(m_isSending, true)) co_return;
    const QPointer self = this;
    co_await way(output);
    if (self) m_isSending = false;
}
