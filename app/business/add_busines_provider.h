#pragma once
#include "business/mybusiness_datum.h"
#include "business/pos_tabs.h"
#include "core/pages/answer.h"
#include "core/provider.h"
#include "server/lists/server_list.h"

class AddBusinesProvider;
inline constexpr Provider<AddBusinesProvider> business;

// The user's businesses and the selected one. What belongs to it lives with its subject, as a BusinessPart.
// `business->selectedBusiness()` in C++ and `Business.selectedBusiness` in QML are the same.
class AddBusinesProvider : public QObject {
    Q_OBJECT
    QML_NAMED_ELEMENT(Business)
    QML_SINGLETON
    Q_PROPERTY(ListLoader *businessList READ businessList CONSTANT)
    Q_PROPERTY(BusinessFetchState businessFetchState READ businessFetchState NOTIFY businessFetchStateChanged)
    Q_PROPERTY(MybusinessDatum selectedBusiness READ selectedBusiness NOTIFY selectedBusinessChanged)
    Q_PROPERTY(bool hasOthers READ hasOthers NOTIFY selectedBusinessChanged) // that this device may work in

    Q_PROPERTY(PosTabs *posTabs READ posTabs CONSTANT)
public:
    QUORVAN_PROVIDED(AddBusinesProvider, business)

    enum class BusinessFetchState { Initial, Loading, Loaded, Empty, Failed };
    Q_ENUM(BusinessFetchState)

    enum StockType { StockAdd, StockEdit, GenerateBarcode }; // what the product list is opened for
    Q_ENUM(StockType)

    using Businesses = ServerList<MybusinessDatum, &MybusinessDatum::businessId>;
    Businesses *businessList() { return &m_businessList; }
    BusinessFetchState businessFetchState() const;

    const MybusinessDatum &selectedBusiness() const { return m_selectedBusiness; }
    bool hasOthers() const;
    int id() const { return m_selectedBusiness.businessId; } // 0: none is selected

    // Reads the list and selects a business: the one of the last time, else the first that is active. True
    // when a list came, be it an empty one.
    QCoro::Task<bool> MyBusineesList(bool showIntroWhenEmpty = false);

    // Empties all parts; refreshCurrentBusinessData() then fills them.
    Q_INVOKABLE void setSelectedBusiness(int businessId);
    QCoro::Task<void> refreshCurrentBusinessData();
    Q_INVOKABLE void refresh() { refreshCurrentBusinessData(); }

    // Goes on with a business on which this device has rights. Done whenever they change. Who loses the open
    // one is told first; until he has answered, this device stays where it is.
    QCoro::Task<void> revalidateSelectedBusinessAccess();
    Answer settled() const { return m_settled; } // given while nobody is being told

    PosTabs *posTabs() { return &m_posTabs; }

    void reset(); // the session has ended

Q_SIGNALS:
    void businessFetchStateChanged();
    void selectedBusinessChanged(); // another one, news of the same one, or other rights

private:
    AddBusinesProvider();
    void selectFromList(const Reply &reply);
    void select(const MybusinessDatum &selected);
    void followRights();
    MybusinessDatum accessible() const; // the open one, if it still can be

    Businesses m_businessList;
    bool m_isListWhole = false; // every record of it could be read
    MybusinessDatum m_selectedBusiness;
    Answer m_settled;

    PosTabs m_posTabs;
};
