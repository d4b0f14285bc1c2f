#pragma once
#include <QMetaEnum>
#include <QVariant>
#include <QtQml/qqmlregistration.h>

// What a colour says of a figure; Tones.qml has the colours.
namespace ReportTones {
Q_NAMESPACE
QML_NAMED_ELEMENT(Tone)
enum class Tone { Plain, Muted, Accent, Earned, Pending, Owed, Lost };
Q_ENUM_NS(Tone)
} // namespace ReportTones
using ReportTones::Tone;

// A figure, a bar or an entry of a report, in finished texts.
struct ReportBlock {
    Q_GADGET
    QML_VALUE_TYPE(reportBlock)
    Q_PROPERTY(QString file READ file CONSTANT)
    Q_PROPERTY(bool isHalf MEMBER isHalf CONSTANT)
    Q_PROPERTY(QString icon MEMBER icon CONSTANT)
    Q_PROPERTY(int rank MEMBER rank CONSTANT)
    Q_PROPERTY(QString label MEMBER label CONSTANT)
    Q_PROPERTY(QString aside MEMBER aside CONSTANT)
    Q_PROPERTY(QString value MEMBER value CONSTANT)
    Q_PROPERTY(ReportTones::Tone tone MEMBER tone CONSTANT)
    Q_PROPERTY(QString detail MEMBER detail CONSTANT)
    Q_PROPERTY(QString note MEMBER note CONSTANT)
    Q_PROPERTY(ReportTones::Tone noteTone MEMBER noteTone CONSTANT)
    Q_PROPERTY(QStringList pills MEMBER pills CONSTANT)
    Q_PROPERTY(QString footer MEMBER footer CONSTANT)
    Q_PROPERTY(double fraction MEMBER fraction CONSTANT)
public:
    enum Kind { BigStat, MiniStatBox, TagStat, BarRow, EntryRow }; // each has its QML file
    Q_ENUM(Kind)

    Kind kind = BigStat;
    bool isHalf = false; // two stand side by side
    QString icon = {};   // without one, an entry shows its rank or else its initial
    int rank = 0;
    QString label = {};
    QString aside = {}; // beside an entry's label
    QString value = {};
    Tone tone = Tone::Plain; // of the value; of a TagStat its tile, of a BarRow its bar
    QString detail = {};     // under an entry's label
    QString note = {};       // with the value
    Tone noteTone = Tone::Muted;
    QStringList pills = {}; // in the note's tone
    QString footer = {};
    double fraction = 0; // of the bar, 0 to 1

    QString file() const
    {
        return QLatin1StringView(QMetaEnum::fromType<Kind>().valueToKey(kind)) + QStringLiteral(".qml");
    }
};

// Blocks under a heading.
struct ReportPart {
    Q_GADGET
    QML_VALUE_TYPE(reportPart)
    Q_PROPERTY(bool isCard MEMBER isCard CONSTANT)
    Q_PROPERTY(QString title MEMBER title CONSTANT)
    Q_PROPERTY(QString pill MEMBER pill CONSTANT)
    Q_PROPERTY(QString caption MEMBER caption CONSTANT)
    Q_PROPERTY(QVariantList blocks READ blockList CONSTANT)
public:
    bool isCard = false;
    QString title = {};
    QString pill = {};
    QString caption = {};
    QList<ReportBlock> blocks = {};

    QVariantList blockList() const { return QVariant::fromValue(blocks).value<QVariantList>(); }
};

using ReportBody = QList<ReportPart>;
