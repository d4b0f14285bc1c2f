// What a list of 100,000 products costs: an arriving page, a key of the search, a reload.
#include "core/lists/row_list.h"
#include "core/lists/row_search.h"
#include "testing/benchmark.h"

using namespace Qt::StringLiterals;

struct Product {
    Q_GADGET
    Q_PROPERTY(QString name MEMBER name)
public:
    int id = 0;
    QString name;
    QString sku;
    QString barcode;
    double price = 0;

    // The texts that the search looks through; id and price are not among them.
    QStringList texts() const { return {name, sku, barcode}; }
    bool operator==(const Product &) const = default;
};

constexpr int Page = 1000;
constexpr int Long = 100'000;

// The same id gives the same texts each time, so two overlapping ranges differ in their common
// rows by the price alone. Id 50 takes words[1] and words[0]: "Masala Paneer 50 g".
static QList<Product> products(int first, int count, double price = 10)
{
    static const QStringList words{u"Paneer"_s, u"Masala"_s, u"Basmati Rice"_s, u"पनीर टिक्का"_s,
                                   u"Tea"_s,    u"Soap"_s,   u"गरम मसाला"_s};
    QList<Product> products;
    for (int id = first; id < first + count; ++id)
        products.append({id, u"%1 %2 %3 g"_s.arg(words[id % 7], words[id / 7 % 7]).arg(id % 990),
                         u"SKU-%1"_s.arg(id), QString::number(8901000000000 + id * 7919LL), price});
    return products;
}

// A list that has come page by page, with a search open on it.
struct Shop : RowList<Product, &Product::id> {
    // The lambda keeps `this`, so a Shop has to stay where it was built. The search is declared
    // after the texts and so is destroyed before them.
    SearchTexts texts{this, [this](int row) { return at(row).texts(); }};
    RowSearch search;

    explicit Shop(int size)
    {
        search.searchIn(&texts);
        // Each page begins at the id that follows the last one. A size that is no multiple of Page
        // is rounded up: 1,500 would give 2,000 rows.
        while (count() < size)
            mergeRows(products(count(), Page));
    }
};

// Half of the page is known and has other prices, half is new.
static double mergingAPage(int size)
{
    // Optional, so that `prepare` can build a fresh list in place; the measured merge then never
    // meets rows that it has already merged.
    std::optional<Shop> shop;
    QList<Product> page;
    const auto prepare = [&] {
        shop.emplace(size);
        // For a size of 1,000 these are the ids 500 to 1,499: 500 rows change their price from 10
        // to 12, and 500 are added.
        page = products(size - Page / 2, Page, 12);
    };
    return timeAfter(prepare, [&] { shop->mergeRows(std::move(page)); });
}

// The yardstick for the search: joining and folding the texts happens before the clock starts, so
// only the comparing is timed.
static double plainPass(const Shop &shop)
{
    QStringList texts;
    for (const Product &product : shop.rows())
        texts += product.texts().join(u' ').toCaseFolded();
    return timeOf([&] {
        // Nobody reads the count; volatile keeps the compiler from dropping the work along with
        // it.
        [[maybe_unused]] const volatile auto found =
            std::ranges::count_if(texts, [](const QString &text) { return text.contains(u"paneer"); });
    });
}

// Of typing words and deleting them again.
static double slowestKey(RowSearch &search)
{
    // The earlier query is set outside the measured time, so just the step from one query to the
    // next counts.
    const auto key = [&](const QString &before, const QString &after) {
        return timeAfter([&] { search.setQuery(before); }, [&] { search.setQuery(after); });
    };
    double slowest = 0;
    // Each length is measured both ways, beginning with "" to "P" and "P" to "".
    for (const QString &word : {u"Paneer"_s, u"मसाला"_s, u"8901000"_s})
        for (int length = 0; length < word.size(); ++length)
            slowest = std::max({slowest, key(word.first(length), word.first(length + 1)),
                                key(word.first(length + 1), word.first(length))});
    return slowest;
}

static double replacing(const QList<Product> &before, const QList<Product> &after)
{
    Shop shop(0);
    const auto prepare = [&] {
        // Emptied first, so that `before` always goes into an empty list and leaves nothing of the
        // last run.
        shop.clear();
        shop.replaceRows(before);
    };
    return timeAfter(prepare, [&] { shop.replaceRows(after); });
}

int main()
{
    // Ratios are printed because they depend far less on the computer than times do.
    printRatio("merging a page into 100,000 rows to merging it into 1,000", mergingAPage(Long),
               mergingAPage(Page));

    Shop shop(Long);
    printRatio("the slowest key of a search to one plain pass over all texts", slowestKey(shop.search),
               plainPass(shop));

    const QList<Product> all = shop.rows();
    QList<Product> fewer = all;
    // Takes out every hundredth product, 1,000 in all, so putting them back means inserting at
    // 1,000 separate places.
    fewer.removeIf([](const Product &product) { return product.id % 100 == 0; });
    // Filling an empty list is the measure for both of the replacements below.
    const double filling = replacing({}, all);
    printRatio("1,000 new rows all over 100,000 to filling the list", replacing(fewer, all), filling);
    // Reversed, no two rows keep their order, although the set of products is the same.
    printRatio("100,000 rows in another order to filling the list",
               replacing(all, {all.rbegin(), all.rend()}), filling);
}

#include "long_list.moc"
