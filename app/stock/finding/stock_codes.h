#pragma once
#include "core/provider.h"
#include "stock/finding/code_matching.h"
#include "stock/stock_source.h"
#include <QCoroTask>
#include <QTimer>

class StockCodes;
inline constexpr Provider<StockCodes> stockCodes;

// Finds a product of the stock list by its barcode or item code, at the same cost however long the list is.
class StockCodes : public QObject {
    Q_OBJECT
public:
    // The first product that has the code; null: none. Unless `stock->isFresh()`, the server may know one.
    // `except`: the product that asks whether another has its code.
    const StockListDatum *find(const QString &code, CodeMatching matching, int except = 0);

    // Brings the product with this code into the list, if the shop has one. False: no answer, and nobody has
    // been told.
    QCoro::Task<bool> askServer(QString code, CodeMatching matching, int except = 0);

private:
    friend class ProviderContainer;
    StockCodes();
    QCoro::Task<bool> askServerFor(PosType type, QString code, CodeMatching matching, int except);
    void note(int row);
    void noteUpTo(qsizetype count);
    void forgetFrom(int row);

    // For the hash of a code, a row before which no product has that code. So no text is kept twice, and a
    // code that has changed or shares its hash only makes its own search longer.
    QHash<uint, int> m_firstRows;
    int m_known = 0; // so many rows are noted; the others follow in idle moments, or when a code is sought
    QTimer m_idle;
};
