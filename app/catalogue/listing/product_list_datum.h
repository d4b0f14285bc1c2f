/*
 * Holds a row of the catalogue together with the list of its variants. The fields() methods tie
 * the members to JSON, and the key made there is what ProductList tells its rows apart by. Only
 * three members are properties for QML; the others are for C++ alone.
 */
#pragma once
#include "server/record.h"

// A product of the catalogue. One with variants may have a row for each.
struct ProductListDatum : Record<ProductListDatum> {
    Q_GADGET
    Q_PROPERTY(int productId MEMBER productId CONSTANT)
    Q_PROPERTY(QString productName MEMBER productName CONSTANT)
    Q_PROPERTY(QString variantName MEMBER variantName CONSTANT)
public:
    struct Variant : Record<Variant> {
        int id = 0;
        int productId = 0;
        QString variantName;
        QString sku;
        // Prices and stock are optionals in both records, so that a number that isn't there can be
        // told from a real 0.
        std::optional<double> unitPrice;
        std::optional<double> purchasePrice;
        std::optional<double> currentStock;
        int status = 0;
        QDateTime createdAt;
        QDateTime updatedAt;

        void fields(Fields &json);
        bool operator==(const Variant &) const = default;
    };

    // Made by fields() from two other members, so it has no JSON name and is empty in a new
    // record.
    QString key; // of product and variant
    int productId = 0;
    QString productName;
    int id = 0;
    // Members of this type stay raw JSON, so the record settles on no C++ type for them.
    QJsonValue addedBy;
    int userId = 0;
    QString name;
    QString slug;
    QString productType;
    QString categoryId;
    QString subCategoryId;
    QString subSubCategoryId;
    QJsonValue brandId;
    QString unit;
    int minQty = 0;
    int refundable = 0;
    QJsonValue images;
    QString thumbnail;
    int variantProduct = 0;
    std::optional<double> unitPrice;
    std::optional<double> purchasePrice;
    QString tax;
    QJsonValue taxType;
    QString taxModel;
    QString discount;
    QString discountType;
    std::optional<double> currentStock;
    int minimumOrderQty = 0;
    QString details;
    int status = 0;
    QJsonValue code;
    QDateTime createdAt;
    QDateTime updatedAt;
    int approvedStatus = 0;
    QJsonValue approvedBy;
    QDateTime productCreatedAt;
    int variantId = 0;
    QString variantName;
    QString variantSku;
    QString variantUnit;
    int isVariant = 0;
    QList<Variant> variants;

    void fields(Fields &json);
    bool operator==(const ProductListDatum &) const = default;
};
