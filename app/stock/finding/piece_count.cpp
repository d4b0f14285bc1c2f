#include "stock/finding/piece_count.h"
#include "core/formats/plain_digits.h"
#include "stock/stock_list.h"
#include <QRegularExpression>

using namespace Qt::StringLiterals;

// As stored: "SKU-15" makes 15 no code.
static bool isNumber(QStringView code)
{
    return !code.isEmpty() && std::ranges::all_of(code, [](QChar character) { return character.isDigit(); });
}

int pieceCount(const QString &typed, int mostDigits)
{
    const QString number = withPlainDigits(typed);
    if (number.size() > mostDigits || !isNumber(number) || number.startsWith(u'0')) return 0;
    const auto isShortCode = [&](const QString &code) {
        return code.size() <= number.size() && isNumber(code);
    };
    const bool mayBeCode = std::ranges::any_of(stock->rows(), [&](const StockListDatum &product) {
        return isShortCode(product.barcode) || isShortCode(product.sku);
    });
    return mayBeCode ? 0 : number.toInt();
}

bool mayBePieces(const QString &typed)
{
    static const QRegularExpression number(u"^[1-9][0-9]{0,4}$"_s);
    return number.match(withPlainDigits(typed)).hasMatch();
}
