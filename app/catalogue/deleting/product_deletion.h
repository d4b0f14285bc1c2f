#pragma once
#include "stock/records/stock_list_datum.h"
#include <QCoroTask>
#include <QObject>

// Deletes a product of the selected business, also from the stock list, and tells the user how it ended.
QCoro::Task<bool> Product_Delete(StockListDatum product);

// The question whether to delete a product. Its sheet answers true once it is gone.
class ProductDeletion : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int stockId READ stockId WRITE setStockId NOTIFY changed)
    Q_PROPERTY(QString name READ name NOTIFY changed)
public:
    explicit ProductDeletion(QObject *parent = nullptr) : QObject(parent) {}

    int stockId() const { return m_product.stockId; }
    void setStockId(int stockId);
    QString name() const { return m_product.fullName(); }
    Q_INVOKABLE void confirm() { deleteAndClose(); }

Q_SIGNALS:
    void changed();

private:
    QCoro::Task<void> deleteAndClose();

    StockListDatum m_product;
};
