#pragma once
#include <QMetaEnum>
#include <QStringList>
#include <QtQml/qqmlregistration.h>

// One row of the receipt on screen.
struct SlipRow {
    Q_GADGET
    QML_VALUE_TYPE(slipRow)
    Q_PROPERTY(QString file READ file CONSTANT)
    Q_PROPERTY(QString text MEMBER text CONSTANT)
    Q_PROPERTY(QString detail MEMBER detail CONSTANT)
    Q_PROPERTY(QStringList cells MEMBER cells CONSTANT)
    Q_PROPERTY(QList<double> columns MEMBER columns CONSTANT)
    Q_PROPERTY(int size MEMBER size CONSTANT)
    Q_PROPERTY(bool bold MEMBER bold CONSTANT)
    Q_PROPERTY(bool boldEnd MEMBER boldEnd CONSTANT)
    Q_PROPERTY(bool centred MEMBER centred CONSTANT)
    Q_PROPERTY(bool underlined MEMBER underlined CONSTANT)
    Q_PROPERTY(bool red MEMBER red CONSTANT)
public:
    enum Kind { Words, Fact, Figures, Rule, Logo, Code, Farewell }; // each has its file: SlipWords.qml
    Q_ENUM(Kind)
    enum Size { Small = 11, Body = 13, Large = 16, Name = 19 };

    Kind kind = Words;
    QString text = {};          // of a Logo its path, of a Code what it says
    QString detail = {};        // small, below the text
    QStringList cells = {};     // to the right of the text
    QList<double> columns = {}; // the width of each cell, the same all through a table
    int size = Body;
    bool bold = false;
    bool boldEnd = false; // the last cell
    bool centred = false;
    bool underlined = false;
    bool red = false;

    QString file() const
    {
        return QStringLiteral("Slip%1.qml")
            .arg(QLatin1StringView(QMetaEnum::fromType<Kind>().valueToKey(kind)));
    }
    bool operator==(const SlipRow &) const = default;
};

using SlipRows = QList<SlipRow>;
