#pragma once
#include "catalogue/editor/base_unit.h"
#include "catalogue/editor/product_offers.h"
#include "catalogue/form/product_form_state.h"
#include "catalogue/pictures/product_pictures.h"
#include "catalogue/saving/new_product_save.h"
#include "catalogue/serials/imei_serials.h"
#include "stock/finding/name_suggestions.h"

// The form of a product or service, part by part, and its save.
class ProductEditor : public ProductFormState {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(ProductDetails *details READ details CONSTANT)
    Q_PROPERTY(PackagingVariants *packagingVariants READ packagingVariants CONSTANT)
    Q_PROPERTY(Batches *batches READ batches CONSTANT)
    Q_PROPERTY(BaseUnit *baseUnit READ baseUnit CONSTANT)
    Q_PROPERTY(ImeiSerials *imeiSerials READ imeiSerials CONSTANT)
    Q_PROPERTY(ProductPictures *pictures READ pictures CONSTANT)
    Q_PROPERTY(ProductOffers *offers READ offers CONSTANT)
    Q_PROPERTY(NameSuggestions *suggestions READ suggestions CONSTANT)
    Q_PROPERTY(QStringList openSections MEMBER m_openSections) // by their titles
public:
    explicit ProductEditor(QObject *parent = nullptr) : ProductFormState(parent) {}

    ProductDetails *details() { return &m_details; }
    PackagingVariants *packagingVariants() { return &m_packaging; }
    Batches *batches() { return &m_batches; }
    BaseUnit *baseUnit() { return &m_baseUnit; }
    ImeiSerials *imeiSerials() { return &m_imeiSerials; }
    ProductPictures *pictures() { return &m_pictures; }
    ProductOffers *offers() { return &m_offers; }
    NameSuggestions *suggestions() { return &m_suggestions; }

    Q_INVOKABLE void takeSuggestion(int index); // its name, and what it knows for fields that are empty

private:
    void fill(const ProductRecord &record) override;
    QCoro::Task<void> save() override;
    QJsonObject form(const ProductRecord &present) const;
    std::array<EntryList *, 3> lists() { return {&m_packaging, &m_batches, &m_imeiSerials}; }
    bool sendsBatches() const { return m_details.hasBatches() && m_batches.isChanged(); }
    bool sendsSerialNumbers() const { return m_details.hasSerialNumbers() && m_imeiSerials.isChanged(); }
    bool sendsLists() const { return m_packaging.isChanged() || sendsBatches() || sendsSerialNumbers(); }
    bool isChanged() const
    {
        return !m_details.changes().isEmpty() || m_pictures.isChanged() || sendsLists();
    }
    bool isFaulty() const;
    void followUnits();
    bool isCountedAnew() const
    {
        return stockId() && m_details.changes().contains(QStringLiteral("tracking_type"));
    }
    QCoro::Task<bool> mayCount(StockListDatum present) const;
    QCoro::Task<bool> seesStock(double present);
    void doubt();
    void rememberForNext() const;

    ProductDetails m_details{this};
    PackagingVariants m_packaging{this};
    Batches m_batches{this};
    BaseUnit m_baseUnit{&m_details, &m_packaging, &m_batches, this};
    ImeiSerials m_imeiSerials{this};
    ProductPictures m_pictures{this};
    ProductOffers m_offers{this};
    NameSuggestions m_suggestions{this};
    NewProductSave m_newProduct{this};
    QStringList m_openSections;
};
