#pragma once
#include "business/business_part.h"
#include "server/record.h"
#include <QtQml/qqmlregistration.h>

// A product that the server knows by a name like the typed one.
struct ProductAutocompDatum : Record<ProductAutocompDatum> {
    int productId = 0;
    int variantId = 0;
    QString productName;
    QString hsn;
    QString thumbnail;
    QString sellingPrice;
    QString name;
    QString type;
    QString sku;
    QString barcode;
    QString purchasePrice;

    void fields(Fields &json);
};

// What a field for a product's name offers. Its page makes it.
//
//     AutoCompleteField { suggestions: offers.names; onSearch: text => offers.search(text) }
class NameSuggestions : public QObject, public BusinessPart {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QStringList names READ names NOTIFY changed)
    Q_PROPERTY(QVariantList marked READ marked NOTIFY changed) // {name, note}: which the shop has already
    Q_PROPERTY(bool autocompleteLoading READ autocompleteLoading NOTIFY changed)
public:
    explicit NameSuggestions(QObject *parent = nullptr) : QObject(parent) {}

    QCoro::Task<bool> Product_autocomplete(QString keyword); // asks from three characters on
    Q_INVOKABLE void search(const QString &keyword) { Product_autocomplete(keyword); }

    const QList<ProductAutocompDatum> &autocompleteProducts() const { return m_products; }
    QStringList names() const;
    QVariantList marked() const;
    bool autocompleteLoading() const { return m_loading; }

    void clear() override { show({}, false); }

Q_SIGNALS:
    void changed();

private:
    void show(const QList<ProductAutocompDatum> &products, bool loading);

    QList<ProductAutocompDatum> m_products;
    bool m_loading = false;
};
