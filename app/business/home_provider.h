#pragma once
#include "core/provider.h"
#include "server/lists/server_list.h"

class HomeProvider;
inline constexpr Provider<HomeProvider> taxRates;

// A tax rate that may be put on a product or a charge.
struct GstSlab : Record<GstSlab> {
    Q_GADGET
    QML_VALUE_TYPE(gstSlab)
    Q_PROPERTY(int id MEMBER id CONSTANT)
    Q_PROPERTY(QString label MEMBER label CONSTANT)
    Q_PROPERTY(double gstPercent MEMBER gstPercent CONSTANT)
    Q_PROPERTY(double cessPercent MEMBER cessPercent CONSTANT)
    Q_PROPERTY(double totalPercent MEMBER totalPercent CONSTANT)
public:
    int id = 0;
    QString label;
    QString taxType;
    double gstPercent = 0;
    double cessPercent = 0;
    double totalPercent = 0;

    void fields(Fields &json)
    {
        json.required("id", id);
        json("label", label);
        json("tax_type", taxType);
        json.tax("gst_percent", gstPercent);
        json.tax("cess_percent", cessPercent);
        json.tax("total_percent", totalPercent);
        if (totalPercent == 0)
            totalPercent = gstPercent + cessPercent; // a missing sum makes nothing tax-free
    }
    bool operator==(const GstSlab &) const = default;
};

// The tax rates of the country, the same for every business.
class HomeProvider : public QObject {
    Q_OBJECT
    QML_NAMED_ELEMENT(TaxRates)
    QML_SINGLETON
    Q_PROPERTY(ListLoader *gstSlabs READ gstSlabs CONSTANT)
public:
    QUORVAN_PROVIDED(HomeProvider, taxRates)

    QCoro::Task<bool> getGst_slabs() { return m_gstSlabs.load(); }
    ServerList<GstSlab, &GstSlab::id> *gstSlabs() { return &m_gstSlabs; }

private:
    HomeProvider();

    ServerList<GstSlab, &GstSlab::id> m_gstSlabs;
};
