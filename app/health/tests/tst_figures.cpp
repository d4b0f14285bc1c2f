/*
 * Checks the words, colours and percentages of the health pages without opening a window. A
 * snapshot goes through the page builder of one tab, and the blocks it returns are flattened into
 * a single string, which is compared with the expected one. One test uses the full snapshot, one
 * uses entries stripped of their fields, and one puts single values at the limits. The Tab values
 * are indexes into healthPages::inTabOrder, so the two must keep the same order.
 */
#include "core/translation_provider.h"
#include "health/pages/health_pages.h"
#include "health/tests/busy_server.h"
#include "testing/testing.h"
#include <QMetaEnum>

using namespace Qt::StringLiterals;

class FiguresTest : public QObject {
    Q_OBJECT

    enum Tab { Overview, Cpu, Memory, Storage, Network, Thermal, Services, Processes };

    // All that a page says, in its order: "label|value|note|Colour|percent|", without what is empty.
    static QString sketch(const HealthBlocks &blocks)
    {
        QString all;
        for (const HealthBlock &block : blocks) {
            // The tone is written by its enum name, so renaming a tone changes the expected
            // strings.
            const QString tone = QMetaEnum::fromType<HealthTone>().valueToKey(int(block.tone));
            // A Primary tone, a percent of 0 and empty texts are dropped, so an expected string
            // names only what stands out. The # tells the percent of a bar from a text: the CPU
            // gauge gives 45.7% as its text and 45.67# as its percent.
            for (const QString &text : QStringList{block.label, block.value, block.note, tone,
                                                   QString::number(block.percent) + u'#'} +
                                           block.header)
                if (!text.isEmpty() && text != u"Primary" && text != u"0#") all += text + u'|';
            // Parts come right after the block that holds them, so a table reads straight on from
            // its heading.
            all += sketch(block.parts);
        }
        return all;
    }
    static QString page(int tab, const QJsonObject &snapshot)
    {
        return sketch(healthPages::inTabOrder[tab](Reported(snapshot)));
    }

private Q_SLOTS:
    // The expected strings are English, so the language is set once before the first test.
    void initTestCase() { translationProvider->changeLanguage(u"en"_s); }

    void eachPageShowsItsFields_data()
    {
        QTest::addColumn<int>("tab");
        QTest::addColumn<QString>("expected");
        const auto row = [](Tab tab, const QString &expected) {
            QTest::addRow("tab %d", tab) << int(tab) << expected;
        };
        // The same table stands on the Overview and the Services tab. The mailer comes out as
        // Stopped and No because its flags are the text "true" and not a JSON true.
        const QString services =
            "MONITORED SERVICES|Service|State|Enabled|PID|CPU%|MEM%|"
            "database|Running|Green|Yes|Blue|812|3.5%|12%|mailer|Stopped|Red|No|Yellow|—|—|—|";
        // Cards round to one decimal, so 45.67 gives 45.7%, while the health score is cut, so 92.7
        // gives 92 and only the gauge keeps 92.7. Megabytes are divided by 1024: 7945 MB is 7.8
        // GB. Temperatures that the snapshot lacks read N/A and stay Secondary.
        row(Overview,
            "OVERVIEW|CPU Usage|45.7%|User 33.4% · Sys 12.0%|Blue|Memory|48.5%|7.8 GB / 16.0 GB|Green|"
            "Health Score|92|HEALTHY|Green|Uptime (days)|41.5|Since 2024-03-05|Blue|"
            "CPU Temp|58.0°C|Main Sensor|Orange|GPU Temp|N/A|No GPU sensor|Secondary|"
            "Chipset Temp|N/A|PCH / Chipset|Secondary|Socket Temp|N/A|CPU Socket|Secondary|"
            "SYSTEM OVERVIEW|SYSTEM|Host|shop-1|Model|Rack 200|OS|Debian 12 (bookworm)|Kernel|6.1.0|"
            "Arch|x64|IP|192.0.2.10|GAUGES|CPU|45.7%|Blue|45.67#|Memory|48.5%|Blue|48.49#|"
            "Health|92|Green|92.7#|SERVICES|" +
                services +
                "RESOURCES|SWAP|Used|120 MB|Free|1928 MB|Total|2048 MB|Usage|5.86%|"
                "PROCESSES|Total|210|Running|3|Sleeping|206|Blocked|1|"
                "DISK I/O|Read Ops|12,345,678,901|Write Ops|999|BATTERY / USERS|Battery|No battery|Logged "
                "In|—|");
        // The fifth entry has a load but no number and is named C4 after its position, counted
        // from 0. C5 has no load, so it gets a dash and no percent.
        row(Cpu,
            "CPU DETAIL|CPU INFO|Model|Octa 3000|Logical Cores|8|Physical Cores|4|Speed|2.45 GHz|ALL CORES|"
            "C0|12%|Green|12.9#|C1|61%|Yellow|61#|C2|100%|Red|100#|C3|45%|Green|45#|C4|7%|Green|7#|"
            "C5|—|Secondary|C6|33%|Green|33#|"
            "LOAD DETAILS|Total|45.67%|Blue|User|33.41%|Blue|System|12%|Purple|Idle|54.33%|Secondary|");
        // Here the used memory is not rounded: 7945 / 1024 is exactly 7.7587890625. The swap share
        // of 5.86 is cut to 5%, though the Overview shows it whole.
        row(Memory,
            "MEMORY OVERVIEW|RAM USAGE|Total|16.0 GB|Used|7.7587890625 GB|Memory Used|48.5%|Blue|48.49#|"
            "SWAP|Total|2048 MB|Used|120 MB|Usage %|5%|RAM SLOTS|MEMORY LAYOUT|"
            "Bank|Type|Size|Speed|Manufacturer|BANK 0|DDR4|16 GB|3200 MHz|Acme|—|—|—|—|—|");
        // The bar takes the cut share as well: 42.9 gives 42% and 42#.
        row(Storage, "DISK USAGE|FILESYSTEMS|/|42% — 42.9 / 100 GB|Green|42#|"
                     "/var/lib/backups/nightly|91% — 1820.25 / 2000 GB|Red|91#|");
        // Only the lower-case "up" counts as up, so eth1 with "UP" is shown as DOWN.
        row(Network, "INTERFACES|NETWORK INTERFACES|eth0|UP|Green|IP|192.0.2.10|MAC|02:00:5e:10:00:01|"
                     "eth1|DOWN|Red|IP|—|MAC|—|");
        // A sensor without a label is named after its position. The text is cut, but the bar keeps
        // the fraction: 81.5 gives 81°C and 81.5#.
        row(Thermal, "THERMAL OVERVIEW|PER-CORE TEMPERATURES|Package|81°C|Red|81.5#|Core 1|72°C|Yellow|72#|"
                     "Core 2|56°C|Orange|56#|Core 3|41°C|Green|41#|");
        row(Services,
            "SERVICE STATUS|" + services + "DOCKER|Total Containers|3|Purple|Running|1|Green|Stopped|2|Red|");
        // The last process has only a state. Its missing PID is an empty text, which sketch()
        // drops, so that row begins with the tone alone; the other missing cells are dashes.
        row(Processes, "TOP PROCESSES BY CPU|PID|Name|User|CPU%|MEM%|State|"
                       "812|Secondary|database|Secondary|db|Secondary|63.2%|Red|12%|Secondary|R|Green|"
                       "90|Secondary|<b>api</b>|Secondary|shop|Secondary|21%|Yellow|4.5%|Secondary|S|Green|"
                       "Secondary|—|Secondary|—|Secondary|—|—|Secondary|Z|Red|");
    }
    void eachPageShowsItsFields()
    {
        QFETCH(int, tab);
        QTEST(page(tab, busyServer()), "expected");
    }

    // An absent field must not turn into a figure, a verdict or an empty frame such as "()".
    void whatTheServerLeftOutIsNeitherZeroNorGoodNorBad()
    {
        // The core and the sensor are named "x" because a name made from their position would
        // contain a digit, and the pattern below forbids digits.
        const QJsonObject bare = QJsonDocument::fromJson(R"json({
            "cpu": {"per_core": [{"core": "x"}]}, "memory": {"layout": [{}]}, "disk": [{}],
            "network_interfaces": [{}], "thermal": {"cpu": {"cores": [{"label": "x"}]}}, "services": [{}],
            "processes": {"top_cpu": [{}]}})json")
                                     .object();
        // A percent other than 0 is caught too, since sketch() writes it with digits. A plain No
        // is looked for between bars, so that "No GPU sensor" passes.
        const QRegularExpression claim(R"re(\d|Green|Yellow|Red|DOWN|\|No\||\|/\||\(\))re");
        for (int tab = Overview; tab <= Processes; ++tab)
            QVERIFY2(!page(tab, bare).contains(claim), qPrintable(page(tab, bare)));
    }

    void limitsAndFormats_data()
    {
        QTest::addColumn<int>("tab");
        QTest::addColumn<QString>("snapshot");
        QTest::addColumn<QString>("expected");
        // What a page says for each value at one place of the snapshot.
        const auto rows = [](Tab tab, const QString &place, const QList<std::pair<QString, QString>> &cases) {
            // The finished snapshot text is also the name of the row, so a failure shows the very
            // input that caused it.
            for (const auto &[value, expected] : cases)
                QTest::newRow(qPrintable(place.arg(value))) << int(tab) << place.arg(value) << expected;
        };
        // The colour follows the exact temperature and the text the cut one: 55.1 reads 55°C like
        // 55 but is already Orange. The upper limits 55, 70 and 80 belong to the lower colour. A
        // value of -0.5 is cut to 0, without a minus sign.
        rows(Thermal, R"({"thermal": {"cpu": {"cores": [{"temp": %1}]}}})",
             {{"55", "55°C|Green"},
              {"55.1", "55°C|Orange"},
              {"70", "70°C|Orange"},
              {"70.1", "70°C|Yellow"},
              {"80", "80°C|Yellow"},
              {"80.1", "80°C|Red"},
              {"-0.5", "0°C|Green"}});
        // As with temperatures, the load is compared before it is cut: 60.1 reads 60% and is
        // Yellow.
        rows(Cpu, R"({"cpu": {"per_core": [{"load": %1}]}})",
             {{"60", "60%|Green"}, {"60.1", "60%|Yellow"}, {"80", "80%|Yellow"}, {"80.1", "80%|Red"}});
        // Disks differ from cores: the share is cut first and then compared, so 60.9 counts as 60
        // and stays Green, and Red begins at 81.
        rows(Storage, R"({"disk": [{"mount": "/", "usage_percent": %1, "used_gb": 0, "total_gb": 0}]})",
             {{"60.9", "/|60% — 0 / 0 GB|Green"},
              {"61", "61% — 0 / 0 GB|Yellow"},
              {"80.9", "80% — 0 / 0 GB|Yellow"},
              {"81", "81% — 0 / 0 GB|Red"}});
        // At 20 and below there is no colour name between the two shares, because the tone is
        // Primary and left out. A number sent as text is still compared, while a word keeps its
        // percent sign and gets no colour.
        rows(Processes, R"({"processes": {"top_cpu": [{"cpu": %1, "mem": 0}]}})",
             {{"20", "20%|0%"},
              {"20.5", "20.5%|Yellow"},
              {"50", "50%|Yellow"},
              {"50.1", "50.1%|Red"},
              {R"("77")", "77%|Red"},
              {R"("high")", "high%|0%"}});
        // Scores outside 0 to 100 pass through unchanged, to the text and to the bar. For 0 the
        // percent is dropped by sketch(), so SERVICES follows at once.
        rows(Overview, R"({"availability": {"health_score": %1}})",
             {{"null", "Health Score|—|—|Secondary"},
              {R"("fine")", "Health|—|Secondary|SERVICES"},
              {"0", "Health|0|Green|SERVICES"},
              {"150", "Health|150|Green|150#"},
              {"-5", "Health|-5|Green|-5#"}});
        // A whole number gains one decimal, but a longer fraction is not rounded: 45 gives 45.0°C
        // and 45.25 stays.
        rows(Overview, R"({"cpu_temperature": {"main": %1}})",
             {{"45", "45.0°C|Main Sensor|Green"}, {"45.25", "45.25°C"}, {"null", "—|Main Sensor|Secondary"}});
        // How a bare JSON value becomes text: 0 and false are values and are shown, while a list
        // counts as absent.
        rows(Overview, R"({"system": {"hostname": %1}})",
             {{"0", "Host|0"},
              {"-7", "Host|-7"},
              {"0.000001", "Host|0.000001"},
              {"1.5e-7", "Host|1.5e-7"},
              {"1e21", "Host|1e+21"},
              {"false", "Host|false"},
              {"[1]", "Host|—"}});
        rows(Overview, R"({"disk_io": {"read_ops": %1}})",
             {{"1000", "Read Ops|1,000"},
              {"120000", "Read Ops|120,000"},
              {"0", "Read Ops|0"},
              {"null", "Read Ops|—"}});
        // A list in place of the object is treated like a missing one. Rounding can reach the top:
        // 99.96 gives 100.0%.
        rows(Overview, R"({"cpu": %1})",
             {{"[]", "CPU Usage|—|User — · Sys —"},
              {R"({"usage": {"total_percent": 99.96}})", "CPU Usage|100.0%"}});
        // Anything but a list gives a dash, an empty list gives 0, and a null entry is not
        // counted.
        rows(Services, R"({"docker": {"containers": %1}})",
             {{R"("none")", "Total Containers|—"},
              {"[]", "Total Containers|0"},
              {"[null, {}]", "Total Containers|1"}});
    }
    void limitsAndFormats()
    {
        QFETCH(int, tab);
        QFETCH(QString, snapshot);
        QFETCH(QString, expected);
        const QString shown = page(tab, QJsonDocument::fromJson(snapshot.toUtf8()).object());
        // The bars around the expected text make it match whole fields only, so "Host|0" is not
        // found in "Host|0.000001".
        QVERIFY2(shown.contains(u'|' + expected + u'|'), qPrintable(shown));
    }
};

QUORVAN_TEST(FiguresTest)
#include "tst_figures.moc"
