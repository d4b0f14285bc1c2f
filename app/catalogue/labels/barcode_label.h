#pragma once
#include <QObject>
#include <QtQml/qqmlregistration.h>

struct StockListDatum;

// What stands on the labels of one product, and how many are wanted.
struct BarcodeLabel {
    Q_GADGET
    QML_VALUE_TYPE(barcodeLabel)
    Q_PROPERTY(int stockId MEMBER stockId CONSTANT)
    Q_PROPERTY(QString name MEMBER name CONSTANT)
    Q_PROPERTY(QString price MEMBER price CONSTANT)
    Q_PROPERTY(bool hasManyPrices MEMBER hasManyPrices CONSTANT)
    Q_PROPERTY(QString code MEMBER code CONSTANT)
    Q_PROPERTY(int copies MEMBER copies CONSTANT)
public:
    int stockId = 0;
    QString name;
    QString price;              // what the till charges
    bool hasManyPrices = false; // its batches on sale differ: it bears none
    QString code;               // empty: one is still to be made
    int copies = 1;

    static BarcodeLabel of(const StockListDatum &product, int copies);
    static QString codeOf(const StockListDatum &product); // its barcode, else its item code

    bool operator==(const BarcodeLabel &) const = default;
};

using BarcodeLabels = QList<BarcodeLabel>;

int copiesOf(const BarcodeLabels &labels);
QString namesOf(const BarcodeLabels &labels); // the first few, for a message
