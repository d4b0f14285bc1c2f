#pragma once
#include "catalogue/labels/label_output.h"
#include <QCoroTask>

// The state of BarcodePreview: labels whose codes the server has, on their way to a printer or a file.
class LabelPreview : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantList labels MEMBER m_labels NOTIFY changed) // of BarcodeLabel
    Q_PROPERTY(QVariantList rolls READ rolls CONSTANT)
    Q_PROPERTY(LabelRoll roll READ roll WRITE setRoll NOTIFY changed)
    Q_PROPERTY(int count READ count NOTIFY changed)         // of the copies that can be printed
    Q_PROPERTY(QString leftOut READ leftOut NOTIFY changed) // names those that can't
    Q_PROPERTY(QString printerName READ printerName NOTIFY printerChanged)
public:
    explicit LabelPreview(QObject *parent = nullptr);

    QVariantList rolls() const;
    LabelRoll roll() const { return m_roll; }
    void setRoll(LabelRoll roll);
    int count() const { return copiesOf(labelsThatPrint(true)); }
    QString leftOut() const { return namesOf(labelsThatPrint(false)); }
    QString printerName() const;

    Q_INVOKABLE QString whyNotPrinted(const BarcodeLabel &label, const LabelRoll &roll) const;
    Q_INVOKABLE void changePrinter();
    Q_INVOKABLE void print();
    Q_INVOKABLE void savePdf();

Q_SIGNALS:
    void changed();
    void printerChanged();

private:
    BarcodeLabels labelsThatPrint(bool prints) const;
    QCoro::Task<void> send(QCoro::Task<bool> (*way)(LabelOutput));

    QVariantList m_labels;
    LabelRoll m_roll = LabelRoll::remembered();
    bool m_isSending = false;
};
