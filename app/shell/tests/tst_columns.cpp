#include "bills/get_bill.h"
#include "business/tests/fresh_shop.h"
#include "business/tests/save_bill.h"
#include "cart/save/bill_form.h"
#include "core/formats/money.h"
#include "paper/pages/pages.h"
#include "paper/pages/pdf_file.h"
#include "paper/receipts/receipts.h"
#include "paper/tests/receipt_reader.h"
#include "receipt/slip/slip_rows.h"
#include "returns/return_editor.h"
#include "stock/stock_list.h"
#include <QPdfWriter>
#include <QProcess>
#include <QRegularExpression>
#include <QTemporaryDir>
#include <random>

using namespace Qt::StringLiterals;

// One paper, added up as a customer with a pencil does it. Amounts are in paise.
class Pencil {
public:
    QString fault; // the first row or column that misses its total

    explicit Pencil(const QList<QStringList> &rows)
    {
        for (const QStringList &row : rows)
            read(row);
        if (m_grossTotal) expect(m_gross, *m_grossTotal, u"Gross Total"_s);
        expect(m_gross - m_discount + m_roundOff, m_net, u"NET TOTAL"_s);
    }

private:
    enum Table { None, Items, Taxes, Charges, ChargeList };

    static std::optional<qint64> paise(const QString &cell)
    {
        static const QRegularExpression amount(R"(^([-+]?)(?:₹ ?|Rs\.)?(-?\d+\.\d\d?)$)");
        const QRegularExpressionMatch match = amount.match(cell);
        if (cell == u"-") return 0;
        if (!match.hasMatch()) return std::nullopt;
        return qRound64(match.captured(2).toDouble() * 100) * (match.captured(1) == u"-" ? -1 : 1);
    }

    // From the right, as far as there are any.
    static QList<qint64> amountsOf(const QStringList &row)
    {
        QList<qint64> amounts;
        for (auto cell = row.crbegin(); cell != row.crend() && paise(*cell); ++cell)
            amounts += *paise(*cell);
        return amounts;
    }

    void expect(qint64 sum, qint64 total, const QString &where)
    {
        if (sum != total && fault.isEmpty())
            fault =
                u"%1: %2 in place of %3"_s.arg(where, Money::text(total / 100.0), Money::text(sum / 100.0));
    }

    void begin(Table table, const QStringList &heading)
    {
        if (std::exchange(m_table, table) == table) return; // it goes on, on another page
        m_taxColumns = int(heading.filter(u"GST"_s).filter(QRegularExpression(u"^.?GST$"_s)).size());
        m_sums.clear();
    }

    void read(const QStringList &row)
    {
        const QString &first = row.first(), &last = row.last().section(u' ', -1);
        const qint64 amount = paise(last).value_or(0);
        if (first == u"Item")
            begin(Items, row);
        else if (first == u"Charge")
            begin(Charges, row);
        else if (row.contains(u"CGST"_s) || row.contains(u"IGST"_s))
            begin(Taxes, row);
        else if (first == u"Extra Charges:")
            begin(ChargeList, row);
        else if (first == u"Subtotal")
            expect(m_sums.value(0), amount, first), m_gross += amount, m_table = None;
        else if (first == u"Gross Total")
            m_grossTotal = amount, m_table = None;
        else if (first.startsWith(u"Discount"))
            m_discount = std::abs(amount), m_table = None;
        else if (first.startsWith(u"Round Off"))
            m_roundOff = first.contains(u"(-)") ? -amount : amount, m_table = None;
        else if (first == u"NET TOTAL")
            m_net = amount, m_table = None;
        else if (row.last().contains(u"GST: "))
            m_halves = sumOfList(row);
        else if (first.startsWith(u"Total: "))
            expect(m_halves, amount, first), m_gross += amount;
        else if (first == u"Total" && row.size() == 1)
            m_totalsFollow = true;
        else if (m_totalsFollow || first == u"Total")
            endTable(amountsOf(row));
        else if (m_table == ChargeList)
            m_gross += amount;
        else if (m_table != None && row.size() > 1)
            addRow(amountsOf(row), row.join(u'|'));
    }

    static qint64 sumOfList(const QStringList &row) // "CGST: 0.48", "SGST: 0.47"
    {
        qint64 sum = 0;
        for (const QString &cell : row)
            if (cell.contains(u"GST: ")) sum += paise(cell.section(u' ', -1)).value_or(0);
        return sum;
    }

    qint64 taxIn(const QList<qint64> &amounts) const
    {
        qint64 tax = 0;
        for (int column = 1; column <= m_taxColumns; ++column)
            tax += amounts.value(column);
        return tax;
    }

    void addRow(const QList<qint64> &amounts, const QString &row)
    {
        if (amounts.isEmpty()) return;
        m_sums.resize(std::max(m_sums.size(), amounts.size()));
        for (int column = 0; column < amounts.size(); ++column)
            m_sums[column] += amounts[column];
        if (m_table == Items) return;
        const qint64 tax = taxIn(amounts); // some papers add it to the amount before it
        const bool isTaxAlone = m_table == Taxes && amounts[0] == tax;
        if (!isTaxAlone) expect(tax + amounts.value(m_taxColumns + 1), amounts[0], row);
    }

    void endTable(const QList<qint64> &totals)
    {
        const bool hasEachColumn = totals.size() == m_sums.size();
        for (int column = 0; column < totals.size(); ++column)
            expect(hasEachColumn || column == 0 ? m_sums.value(column) : m_sums.value(m_sums.size() - 1),
                   totals[column], u"column %1 of table %2"_s.arg(column).arg(m_table));
        m_gross += m_table == Charges ? m_sums.value(0) : taxIn(m_sums);
        m_totalsFollow = false;
        m_table = None;
    }

    Table m_table = None;
    int m_taxColumns = 0;
    QList<qint64> m_sums; // of the table's columns, from the right
    bool m_totalsFollow = false;
    qint64 m_halves = 0, m_gross = 0, m_discount = 0, m_roundOff = 0, m_net = 0;
    std::optional<qint64> m_grossTotal;
};

// What slip, receipts and pages show of random bills and returns. QUORVAN_BILLS=20000 makes it that many;
// another number makes other bills.
class ColumnsTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    QTemporaryDir m_folder;
    std::mt19937 m_chance;

    static constexpr int products = 200, firstId = 9001; // unknown to the server: they never run out

    int any(int least, int most) { return std::uniform_int_distribution(least, most)(m_chance); }
    bool once(int in) { return any(1, in) == 1; }
    template <typename Value>
    Value oneOf(std::initializer_list<Value> values)
    {
        return values.begin()[any(0, int(values.size()) - 1)];
    }

    // Ordinary goods, some with cess; by the gram; in batches; with serial numbers.
    StockListDatum product(int number)
    {
        const bool isLoose = number % 5 == 1;
        StockListDatum product{.stockId = firstId + number, .productName = u"Article %1"_s.arg(number)};
        product.gstPercent = oneOf({0.0, 5.0, 12.0, 18.0, 28.0});
        product.cessPercent = number % 7 == 0 ? 12 : 0;
        product.salePrice = isLoose ? any(5, 999) / 1000.0 : any(100, 200'000) / 100.0;
        product.purchasePrice = *product.salePrice * 0.8;
        product.units = {{.unitId = 1, .isBase = 1}, {.unitId = 6, .conversionQty = 12}};
        if (number % 5 == 2) {
            product.trackingType = StockListDatum::Tracking::Batch;
            for (int id = 1; id <= 3; ++id)
                product.batches += Batch{.batchId = firstId + 10 * number + id,
                                         .qtyRemaining = 1'000'000,
                                         .batchNumber = u"B%1"_s.arg(id),
                                         .salePrice = any(100, 50'000) / 100.0,
                                         .purchasePrice = any(100, 50'000) / 100.0};
        }
        if (number % 5 == 3) product.trackingType = StockListDatum::Tracking::ImeiSerial;
        return product;
    }

    void fill(BillDraft &draft)
    {
        for (int lines = once(100) ? any(50, products) : any(1, 8); lines > 0; --lines) {
            const int id = firstId + any(0, products - 1);
            const StockListDatum &product = *stock->find(id);
            if (product.trackingType == StockListDatum::Tracking::Batch) {
                for (const Batch &batch : product.batches)
                    draft.setBatchQty(id, batch.batchId, any(1, 9), oneOf({1, 1, 6}));
            } else if (product.trackingType == StockListDatum::Tracking::ImeiSerial) {
                QStringList numbers;
                for (int piece = any(1, 4); piece > 0; --piece)
                    numbers += u"N%1-%2"_s.arg(id).arg(piece);
                draft.updateSelectedSerials(id, numbers);
            } else {
                draft.setBillQty(id, *product.salePrice < 1 ? any(1, 2500) : any(1, 12));
                if (once(5)) draft.selectUnitByIndex(id, 6);
            }
            if (once(4) && product.batches.isEmpty())
                draft.updateSalePrice(id, QString::number(any(1, 99'999) / 100.0));
        }
        for (int charges = oneOf({0, 0, 1, 2}); charges > 0; --charges) {
            AdditionalCharges *all = draft.additionalCharges();
            all->setGstSlab(all->add(u"Charge %1"_s.arg(charges), QString::number(any(1, 20'000) / 100.0)),
                            {.gstPercent = oneOf({0.0, 5.0, 18.0})});
        }
    }

    void setTerms(DraftTotals &totals)
    {
        if (once(3)) totals.setDiscountPercent(QString::number(oneOf({5.0, 7.5, 10.0, 33.33, 100.0})));
        if (!once(3) || totals.figures().finalTotal < 1) return;
        totals.setRoundOffEnabled(true);
        totals.setRoundOffAdd(once(2));
        totals.setRoundOff(QString::number(any(1, 99) / 100.0));
    }

    static std::optional<Bill> saved(const BillDraft &draft, const BillTerms &terms)
    {
        const int id = saveBill(billForm(draft, terms, true, QDateTime::currentDateTime()));
        return id ? await(getgetbill(id)) : std::nullopt;
    }

    QString textOfPage(const BillOnPaper &paper, bool isFile)
    {
        QString path = m_folder.filePath(u"page.pdf"_s);
        if (isFile) {
            path = QCoro::waitFor(pages::generatePdfFile(paper, m_folder.path()));
        } else {
            QPdfWriter writer(path);
            writer.setPageSize(QPageSize(QPageSize::A4));
            if (!pages::print(paper, writer)) return {};
        }
        QProcess reader;
        reader.start(u"pdftotext"_s, {u"-layout"_s, path, u"-"_s});
        reader.waitForFinished();
        return QString::fromUtf8(reader.readAllStandardOutput()).remove(u'\f');
    }

    QMap<QString, QList<QStringList>> papersOf(const Bill &bill, int number)
    {
        BillOnPaper paper;
        paper.bill = bill;
        paper.settings.showGst = !once(4);
        QMap<QString, QList<QStringList>> papers;
        for (const SlipRow &row : slipRows(bill, paper.settings, {}))
            papers[u"slip"_s] += QStringList{row.text} + row.cells;
        const std::pair<QString, QByteArray> receipt =
            number % 3 == 0   ? std::pair(u"receipt"_s, receipts::bill(paper))
            : number % 3 == 1 ? std::pair(u"bluetooth"_s, receipts::bluetooth(paper))
                              : std::pair(u"counter"_s, receipts::counter(paper));
        for (const QString &line : readReceipt(receipt.second).texts())
            papers[receipt.first] += line.split(u'|');
        if (number % 50 > 1) return papers;
        const QString page = number % 50 ? u"page"_s : u"file"_s;
        for (const QString &line : textOfPage(paper, number % 50 == 0).split(u'\n', Qt::SkipEmptyParts))
            papers[page] += line.trimmed().split(QRegularExpression(u"  +"_s));
        return papers;
    }

    void verifyAddsUp(const Bill &bill, int number)
    {
        const auto papers = papersOf(bill, number);
        for (const auto &[name, rows] : papers.asKeyValueRange()) {
            const QString fault = Pencil(rows).fault;
            QStringList lines;
            for (const QStringList &row : rows)
                lines += row.join(u'|');
            QVERIFY2(fault.isEmpty(), qPrintable(u"%1 of bill %2, %3\n%4"_s.arg(name).arg(number).arg(
                                          fault, lines.join(u'\n'))));
        }
    }

    // All of it, or some of each line.
    void takeBack(ReturnEditor &editor, const Bill &bill, bool isWhole)
    {
        editor.takeOver(bill);
        QList<ReturnLineItem> lines;
        for (int place = 0; place < bill.billItems.size(); ++place) {
            ReturnLineItem line = ReturnLineItem::fromBillItem(bill.billItems[place]);
            line.place = place;
            if (!isWhole) {
                line.setQty(any(1, int(line.billedQty)));
                for (int batch = 0; batch < line.batches.size(); ++batch)
                    line.setBatchQty(batch, any(0, line.batches[batch].billedQty));
                for (ReturnImeiLine &piece : line.imeis)
                    piece.selected = once(2);
            }
            lines += line;
        }
        editor.items()->merge(lines);
    }

private Q_SLOTS:
    void initTestCase()
    {
        QVERIFY(openFreshShop(m_server, 1));
        QVERIFY(await(stock->load()));
        QTRY_VERIFY(stock->complete()); // or its next page would replace the goods
    }

    void addUpToTheirTotals()
    {
        const int bills = std::max(qEnvironmentVariableIntValue("QUORVAN_BILLS"), 300);
        m_chance.seed(bills);
        QList<StockListDatum> goods;
        for (int number = 0; number < products; ++number)
            goods += product(number);
        stock->model()->replaceRows(goods);

        for (int number = 0; number < bills; ++number) {
            BillDraft draft(once(5) ? BillType::Purchase : BillType::Sale);
            DraftTotals totals(&draft, {.limitsDiscount = true, .isPaidInFull = true});
            draft.setSelectedParty({.id = oneOf({0, 1, 3})}); // the last one is of another state
            fill(draft);
            setTerms(totals);
            const std::optional<Bill> bill = saved(draft, totals.terms());
            QVERIFY(bill);
            QCOMPARE(Money::text(*bill->totalAmount), totals.finalTotal());
            verifyAddsUp(*bill, number);
            if (QTest::currentTestFailed()) return;
            if (bill->billType != BillType::Sale || !once(2)) continue;

            ReturnEditor editor;
            const bool isWhole = once(3);
            takeBack(editor, *bill, isWhole);
            if (!editor.items()->takesAnythingBack()) continue;
            editor.setPaymentMode(u"cash"_s);
            const double refund = editor.totals()->figures().finalTotal;
            QVERIFY(isWhole ? refund == *bill->totalAmount : refund <= *bill->totalAmount);
            const std::optional<Bill> note = saved(*editor.draft(), editor.terms());
            QVERIFY(note);
            verifyAddsUp(*note, number);
            if (QTest::currentTestFailed()) return;
        }
    }
};

QUORVAN_TEST(ColumnsTest)
#include "tst_columns.moc"
