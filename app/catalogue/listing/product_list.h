#pragma once
#include "business/business_list.h"
#include "catalogue/listing/product_list_datum.h"
#include "core/provider.h"

class ProductList;
inline constexpr Provider<ProductList> productList;

// The whole catalogue of the selected business, in one reply. What is on sale is in `stock`.
class ProductList : public QUORVAN_LIST(BusinessList<ProductListDatum, &ProductListDatum::key>) {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    QUORVAN_PROVIDED(ProductList, productList)

    QCoro::Task<bool> getproduct_list() { return load(); } // the server's words of a refusal are shown

private:
    ProductList();
};
