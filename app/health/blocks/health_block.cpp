/*
 * Makes the blocks of a health page as plain values and offers them to QML. The functions in
 * healthBlocks set just the fields that their block needs and leave the rest at the struct's
 * defaults. Rows and cells keep the kind Part, because the card or table that holds them in its
 * parts draws them.
 */
#include "health/blocks/health_block.h"
#include <QMetaEnum>

// The enumerator's name is the file's name: BlockGrid gives "BlockGrid.qml". Renaming a kind
// therefore means renaming its QML file. Not for a Part, which has no such file.
QString HealthBlock::file() const
{
    return QLatin1StringView(QMetaEnum::fromType<Kind>().valueToKey(kind)) + QStringLiteral(".qml");
}

// Wraps a copy of each part in a QVariant, as QML reads a QVariantList but not a vector of this
// type.
QVariantList HealthBlock::partList() const
{
    QVariantList list;
    for (const HealthBlock &part : parts)
        list.append(QVariant::fromValue(part));
    return list;
}

void HealthBlock::fade()
{
    // Green and Red become Secondary, Primary stays. Fading twice is the same as fading once.
    if (tone != HealthTone::Primary) tone = HealthTone::Secondary;
    for (HealthBlock &part : parts)
        part.fade();
}

namespace healthBlocks {
HealthBlock grid(int columns, HealthBlocks blocks)
{
    return {.kind = HealthBlock::BlockGrid, .columns = columns, .parts = std::move(blocks)};
}

HealthBlock sectionLabel(const QString &text)
{
    return {.kind = HealthBlock::SectionLabel, .label = text.toUpper()};
}

HealthBlock kpiCard(const QString &icon, const QString &value, const QString &label, const QString &subLine,
                    HealthTone accent)
{
    // Designated initializers must follow the order of the struct's fields, so label comes before
    // value here though the arguments come the other way round.
    return {.kind = HealthBlock::KpiCard,
            .icon = icon,
            .label = label,
            .value = value,
            .note = subLine,
            .tone = accent};
}

HealthBlock ringGaugeCard(const QString &label, const QString &centre, HealthTone tone, double percent)
{
    return {.kind = HealthBlock::RingGaugeCard,
            .label = label,
            .value = centre,
            .tone = tone,
            .percent = percent};
}

// Titles of cards are put in capitals here; table() keeps its title as given.
HealthBlock card(HealthBlock::Kind kind, const QString &title, HealthBlocks parts)
{
    return {.kind = kind, .label = title.toUpper(), .parts = std::move(parts)};
}

HealthBlock infoCard(const QString &title, HealthBlocks rows)
{
    return card(HealthBlock::InfoCard, title, std::move(rows));
}

HealthBlock infoRow(const QString &label, const QString &value, HealthTone tone)
{
    return {.label = label, .value = value, .tone = tone};
}

HealthBlock table(const QString &title, const QStringList &tableHeader, HealthBlocks rows)
{
    return {
        .kind = HealthBlock::HealthTable, .label = title, .header = tableHeader, .parts = std::move(rows)};
}

HealthBlock tableRow(HealthBlocks cells)
{
    return {.parts = std::move(cells)};
}

HealthBlock cell(const QString &text, HealthTone tone)
{
    return {.value = text, .tone = tone};
}

HealthBlock statusBadge(const QString &text, bool good)
{
    return {.value = text, .tone = good ? HealthTone::Green : HealthTone::Red, .isBadge = true};
}

HealthBlock miniChipColored(const QString &text, HealthTone tone)
{
    return {.value = text, .tone = tone, .isChip = true};
}
} // namespace healthBlocks
