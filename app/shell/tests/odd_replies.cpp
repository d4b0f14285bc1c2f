/*
 * Tries how pages bear odd answers. tell() makes a row for each call and seed, and fails if a call
 * of this side's sections has none. tryOut() opens the page, has the server deform the call, makes
 * it and notes the figures shown; then it opens the page anew and asks again for sound answers. A
 * figure from the odd answer must be known from the sound ones or from the server's own list.
 */
#include "shell/tests/odd_replies.h"
#include "business/add_busines_provider.h"
#include "core/clock.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "navigation/panel_navigation_provider.h"
#include "server/http_line.h"
#include "testing/flaws.h"
#include "testing/sign_in.h"
#include <QJsonArray>
#include <QThreadPool>

using namespace Qt::StringLiterals;

static constexpr int patience = 30'000;

void OddReplies::arrive()
{
    m_window.emplace(QSize(1280, 1000));
    QVERIFY(signIn());
    QTRY_VERIFY_WITH_TIMEOUT(business->id(), patience);
    QVERIFY(comesToRest());
}

QList<int> OddReplies::seeds()
{
    // "100-120" gives 21 seeds, and "7" gives one, as first and last are then the same.
    const QStringList ends = qEnvironmentVariable("QUORVAN_ODD_SEEDS", u"1"_s).split(u'-');
    QList<int> seeds(ends.last().toInt() - ends.first().toInt() + 1);
    std::iota(seeds.begin(), seeds.end(), ends.first().toInt());
    return seeds;
}

void OddReplies::tell(const QList<OddCall> &calls)
{
    QTest::addColumn<OddCall>("call");
    QTest::addColumn<int>("seed");
    QSet<QString> told;
    for (const OddCall &call : calls) {
        told += QString::fromUtf8(call.name);
        for (const int seed : seeds())
            QTest::addRow("%s %d", call.name, seed) << call << seed;
    }

    // A section that isn't named here is the account's.
    const QMap<QString, Side> sides{{u"Business"_s, Shop},
                                    {u"Catalogue"_s, Shop},
                                    {u"Bills"_s, Bills},
                                    {u"Parties and payments"_s, Bills},
                                    {u"Restaurant"_s, Restaurant}};
    const QJsonObject sections = m_server.control(u"calls"_s).toObject();
    // A call passes if its section belongs to another side or if it has a row. So a call that is
    // new in the contract fails here until somebody writes one.
    for (auto section = sections.begin(); section != sections.end(); ++section)
        for (const QJsonValue &call : section->toArray())
            QVERIFY2(sides.value(section.key(), Account) != m_side || told.contains(call.toString()),
                     qPrintable(u"no row for "_s + call.toString()));
}

// What the program has a rule for where the server says nothing, so that it shows another figure.
static bool hasRule(const QString &oddities)
{
    // The names may go on after gst or tax: "tax is" and "tax_amount is" both match.
    static const QRegularExpression fields(
        u"(gst|tax)\\w* is "_s                 // an absent tax is 0, so the price without it is another
        "|discount_type is "                   // a percentage
        "|refer_coin_Balance is "              // 10 coins
        "|bill_items.*(stock_id|batch_id) is " // lines without a product are left out, those of a batch apart
    );
    return oddities.contains(fields);
}

void OddReplies::tryOut()
{
    QFETCH(const OddCall, call);
    QFETCH(const int, seed);
    // A warning from a QML file fails the row, unless it goes on to tell of a missing picture or
    // one that can't be decoded, which an odd answer may well cause.
    QTest::failOnWarning(QRegularExpression(u"\\.qml(?!.*(no picture|Error decoding))"_s));
    const std::function<void()> ask = call.ask ? call.ask : [this] { m_window->press(Qt::Key_F5); };

    call.open();
    QVERIFY(comesToRest());
    // Three sound states go into this map: before the odd answer, after the page is opened anew,
    // and after asking again.
    QMap<double, QString> told = shownFigures();
    // Has to come after the page has opened and rests, and before ask(), so that the odd answer
    // meets an open page.
    m_server.control(u"deform"_s, {{"call", call.name}, {"seed", seed}});
    ask();
    const QString oddities = m_server.control(u"oddities"_s).toString();
    qInfo().noquote() << oddities;
    // Without this, a row whose page never makes the call would pass and prove nothing.
    QVERIFY2(!oddities.isEmpty(), "the call was not made");
    QVERIFY(comesToRest());
    QCOMPARE(cutOffTexts(*m_window), QStringList());
    const QMap<double, QString> shown = shownFigures();

    reopen(call.open);
    QVERIFY(comesToRest());
    told.insert(shownFigures());
    ask();
    QTRY_VERIFY(!m_window->find(qsTr("retry")));
    QVERIFY(comesToRest());
    told.insert(shownFigures());
    const QJsonValue figures = m_server.control(u"figures"_s);
    // With no list from the server, or where the program puts in a value by its own rule, a figure
    // that nobody told is no error.
    if (figures.isNull() || hasRule(oddities)) return;
    for (const QJsonValue &figure : figures.toArray())
        told.insert(figure.toDouble(), {});
    for (auto figure = shown.begin(); figure != shown.end(); ++figure)
        QVERIFY2(told.contains(figure.key()),
                 qPrintable(u"nobody told %1 in \"%2\""_s.arg(figure.key()).arg(*figure)));
}

std::function<void()> OddReplies::page(const QString &name, const QVariantMap &properties)
{
    // Copies name and properties, since the function runs long after this call has returned, and
    // twice in tryOut().
    return [=] { panelNavProvider->push(name, properties); };
}

std::function<void()> OddReplies::sheet(const QString &name, const QVariantMap &properties)
{
    return [=] { dialogs::childbottomsheet(name, properties); };
}

void OddReplies::closeAll()
{
    openDialogs->closeSheets();
    // back() does the work, and tells by false that nothing is left to close.
    while (panelNavProvider->back()) {
    }
    while (!messages->snackBar().text.isEmpty())
        messages->nextSnackBar();
    letTimePass();
}

void OddReplies::reopen(const std::function<void()> &open)
{
    closeAll();
    open();
}

void OddReplies::letTimePass()
{
    // Sets the program's clock a second ahead instead of waiting for it.
    Clock::stopAt(Clock::now() + 1000);
}

// Nothing is on its way or moves, and that for a moment.
bool OddReplies::comesToRest()
{
    // Three quiet looks in a row are needed, as a request may set off just after an answer has
    // come. Quiet, quiet, busy, quiet counts 1, 2, 0, 1, so two more are to follow.
    int looks = 0;
    return QTest::qWaitFor(
        [&] {
            // The badge of a shop under review beats for ever.
            const bool moves = !m_window->isAtRest() && !m_window->find(qsTr("underreview"));
            const bool rests =
                !moves && HttpLine::allRest() && !QThreadPool::globalInstance()->activeThreadCount();
            looks = rests ? looks + 1 : 0;
            return looks == 3;
        },
        patience);
}

// "1,250.50" becomes 1250.5, while "12:30" gives nothing, because digits next to a colon are a
// time. A minus sign isn't read, so -5 counts as 5. If a figure stands in several texts, the last
// one is kept for the message.
QMap<double, QString> OddReplies::shownFigures() const
{
    static const QRegularExpression figure(u"(?<![0-9:])[0-9][0-9,]*(\\.[0-9]+)?(?![0-9:])"_s);
    QMap<double, QString> figures;
    for (const QString &text : m_window->read().split(u'|'))
        for (const QRegularExpressionMatch &match : figure.globalMatch(text))
            figures.insert(match.captured().remove(u',').toDouble(), text.left(80));
    return figures;
}
