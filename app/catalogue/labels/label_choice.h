#pragma once
#include "catalogue/labels/barcode_label.h"
#include "core/lists/row_list.h"
#include <QCoroTask>

// The state of GenerateBarcode: the goods of `stickerSelection` as labels, and the step to their preview.
class LabelChoice : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QAbstractItemModel *labels READ labels CONSTANT)
    Q_PROPERTY(int count READ count NOTIFY changed)         // of all copies
    Q_PROPERTY(QString failure READ failure NOTIFY changed) // names the goods that got no barcode
public:
    explicit LabelChoice(QObject *parent = nullptr);

    QAbstractItemModel *labels() { return &m_labels; }
    int count() const { return copiesOf(m_labels.rows()); }
    QString failure() const;

    Q_INVOKABLE void proceed() { showPreview(); }

Q_SIGNALS:
    void changed();

private:
    void follow();
    QCoro::Task<void> showPreview();
    QCoro::Task<void> makeMissingCodes();

    RowList<BarcodeLabel, &BarcodeLabel::stockId> m_labels;
    QSet<int> m_tried; // the goods that should have a code by now
    bool m_isMakingCodes = false;
};
