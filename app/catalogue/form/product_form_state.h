#pragma once
#include "catalogue/form/product_record.h"
#include <QObject>

// What the product editor and the batch page have in common: they open on a freshly read record, for an old
// one would undo what other tills have done since.
class ProductFormState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("It is the base of the editors")
    Q_PROPERTY(bool isOpen READ isOpen NOTIFY stateChanged)
    Q_PROPERTY(QString failure READ failure NOTIFY stateChanged)
    Q_PROPERTY(QString productName READ productName NOTIFY stateChanged)
public:
    explicit ProductFormState(QObject *parent = nullptr) : QObject(parent) {}

    Q_INVOKABLE void open(int stockId) { load(stockId); } // 0: a new product
    Q_INVOKABLE void submit() { saveOnce(); }
    QCoro::Task<void> load(int stockId);
    QCoro::Task<void> saveOnce();

    bool isOpen() const { return m_isOpen; }
    QString failure() const { return m_failure; } // why it could not be opened
    QString productName() const { return m_opened.listed.fullName(); }

Q_SIGNALS:
    void stateChanged();

protected:
    const ProductRecord &opened() const { return m_opened; }
    int stockId() const { return m_opened.listed.stockId; }
    virtual void fill(const ProductRecord &record) = 0;
    virtual QCoro::Task<void> save() = 0; // under the loader

    // Before a list goes out. Nothing: the user has been told why.
    QCoro::Task<std::optional<ProductRecord>> readAgain() const;

private:
    ProductRecord m_opened;
    QString m_failure;
    bool m_isOpen = false;
    bool m_isBusy = false;
};
