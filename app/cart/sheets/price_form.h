#pragma once
#include "cart/draft/line_watch.h"

// Changes the price of a line, or of one of its batches, for this bill only.
class PriceForm : public LineWatch {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int batchId MEMBER m_batchId) // 0: the line's own price
public:
    using LineWatch::LineWatch;

    Q_INVOKABLE QString title() const;
    Q_INVOKABLE QString priceLabel() const;
    Q_INVOKABLE QString price() const;
    Q_INVOKABLE QString unit() const;                         // "/STRIP"; empty: the price says enough
    Q_INVOKABLE static QString faultOf(const QString &price); // empty: none
    Q_INVOKABLE void save(const QString &price);

private:
    LineBatch batch() const { return line().batch(m_batchId).value_or(LineBatch()); }

    int m_batchId = 0;
};
