#pragma once
#include "business/business_list.h"
#include "core/provider.h"

// A part of a menu, such as "Drinks". A product names its labels itself.
struct MenuListDatum : Record<MenuListDatum> {
    Q_GADGET
    Q_PROPERTY(int labelId MEMBER id CONSTANT)
    Q_PROPERTY(QString labelName MEMBER labelName CONSTANT)
public:
    struct MenuProduct : Record<MenuProduct> {
        int productId = 0;

        void fields(Fields &json) { json.required("product_id", productId); }
        bool operator==(const MenuProduct &) const = default;
    };

    int id = 0;
    int sortOrder = 0;
    QString labelName;
    QList<MenuProduct> products;

    void fields(Fields &json);
    bool operator==(const MenuListDatum &) const = default;
};

class MenuLabels;
inline constexpr Provider<MenuLabels> menuLabels;

// The menu labels of the selected business, in the server's order. A load that fails tells the user.
class MenuLabels : public QUORVAN_LIST(BusinessList<MenuListDatum, &MenuListDatum::id>) {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    QUORVAN_PROVIDED(MenuLabels, menuLabels)

    QCoro::Task<bool> Foodmenu_labels() { return load(); }

private:
    MenuLabels();
    void followStock(); // no event tells of another device's new label, but the products that carry it do
};
