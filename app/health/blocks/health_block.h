#pragma once
#include <QVariant>
#include <QtQml/qqmlregistration.h>

// HealthLook.qml has the colours.
namespace HealthTones {
Q_NAMESPACE
QML_NAMED_ELEMENT(HealthTone)
enum class HealthTone { Primary, Secondary, Green, Blue, Purple, Orange, Red, Yellow };
Q_ENUM_NS(HealthTone)
} // namespace HealthTones
using HealthTones::HealthTone;

// A piece of a health page, in finished texts: a card, or a row, tile or cell among the `parts` of one.
struct HealthBlock {
    Q_GADGET
    QML_VALUE_TYPE(healthBlock)
    Q_PROPERTY(QString file READ file CONSTANT)
    Q_PROPERTY(QString icon MEMBER icon CONSTANT)
    Q_PROPERTY(QString label MEMBER label CONSTANT)
    Q_PROPERTY(QString value MEMBER value CONSTANT)
    Q_PROPERTY(QString note MEMBER note CONSTANT)
    Q_PROPERTY(HealthTones::HealthTone tone MEMBER tone CONSTANT)
    Q_PROPERTY(double percent MEMBER percent CONSTANT)
    Q_PROPERTY(bool isBadge MEMBER isBadge CONSTANT)
    Q_PROPERTY(bool isChip MEMBER isChip CONSTANT)
    Q_PROPERTY(int rightColumns MEMBER rightColumns CONSTANT)
    Q_PROPERTY(int columns MEMBER columns CONSTANT)
    Q_PROPERTY(QStringList header MEMBER header CONSTANT)
    Q_PROPERTY(QVariantList parts READ partList CONSTANT)
public:
    enum Kind { // each but the first has its QML file
        Part,
        BlockGrid,
        SectionLabel,
        KpiCard,
        InfoCard,
        RingGaugeCard,
        TileGrid,
        DiskBars,
        InterfacesCard,
        HealthTable,
    };
    Q_ENUM(Kind)

    Kind kind = Part;
    QString icon = {};
    QString label = {};
    QString value = {};
    QString note = {};
    HealthTone tone = HealthTone::Primary;
    double percent = 0;      // of a bar or ring
    bool isBadge = false;    // of a cell
    bool isChip = false;     // of a cell
    int columns = 1;         // of a BlockGrid
    QStringList header = {}; // of a table
    int rightColumns = 0;    // of a table: so many of the last are right-aligned
    std::vector<HealthBlock> parts = {};

    QString file() const;
    QVariantList partList() const;
    void fade(); // no colour speaks for or against a figure that is no longer true
};

using HealthBlocks = std::vector<HealthBlock>;

namespace healthBlocks {
HealthBlock grid(int columns, HealthBlocks blocks);
HealthBlock sectionLabel(const QString &text);
HealthBlock kpiCard(const QString &icon, const QString &value, const QString &label, const QString &subLine,
                    HealthTone accent);
HealthBlock ringGaugeCard(const QString &label, const QString &centre, HealthTone tone, double percent);
HealthBlock card(HealthBlock::Kind kind, const QString &title, HealthBlocks parts);
HealthBlock infoCard(const QString &title, HealthBlocks rows);
HealthBlock infoRow(const QString &label, const QString &value, HealthTone tone = HealthTone::Primary);
HealthBlock table(const QString &title, const QStringList &tableHeader, HealthBlocks rows);
HealthBlock tableRow(HealthBlocks cells);
HealthBlock cell(const QString &text, HealthTone tone = HealthTone::Primary);
HealthBlock statusBadge(const QString &text, bool good);
HealthBlock miniChipColored(const QString &text, HealthTone tone);
} // namespace healthBlocks
