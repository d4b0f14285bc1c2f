// How long a page of 1,000 products keeps the screen from moving.
#include "core/storage/data_folder.h"
#include "server/lists/server_list.h"
#include "testing/benchmark.h"
#include "testing/stand_in_server.h"
#include "testing/test_services.h"
#include <QCoreApplication>
#include <QJsonDocument>
#include <ctime>

using namespace Qt::StringLiterals;

struct Product : Record<Product> {
    Q_GADGET
public:
    int id = 0;
    QStringList texts = QStringList(20);

    void fields(Fields &json)
    {
        json.required("id", id);
        for (int text = 0; text < texts.size(); ++text)
            json(key(text).constData(), texts[text]);
    }
    static QByteArray key(int text) { return "text_" + QByteArray::number(text); }
    bool operator==(const Product &) const = default;
};

static QJsonObject page()
{
    QJsonArray products;
    for (int id = 1; id <= 1000; ++id) {
        Product product;
        product.id = id;
        product.texts.fill(u"Basmati Rice %1 g"_s.arg(id));
        products += product.toJson();
    }
    return {{u"status"_s, true}, {u"data"_s, products}};
}

// What this thread has worked, without its waits for the server and for the other threads.
static double workOf(const std::function<void()> &work)
{
    const auto worked = [] {
        timespec time;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return double(time.tv_sec) * 1e9 + double(time.tv_nsec);
    };
    const double before = worked();
    work();
    return worked() - before;
}

int main(int argc, char **argv)
{
    QCoreApplication application(argc, argv);
    const QTemporaryDir folder;
    DataFolder::use(folder.path());
    registerTestServices();
    StandInServer server;
    const QJsonObject body = page();
    const QByteArray bytes = QJsonDocument(body).toJson(QJsonDocument::Compact);

    std::vector<double> loads, readings;
    for (int round = 0; round < 9; ++round) {
        server.control(u"fail"_s,
                       {{u"path"_s, u"common/gst_slabs"_s}, {u"status"_s, 200}, {u"body"_s, body}});
        ServerList<Product, &Product::id> list(ListSource{.label = u"Page"_s, .path = u"common/gst_slabs"_s});
        loads.push_back(workOf([&] { QCoro::waitFor(list.load()); }));
        if (list.count() != 1000) return 1;
        readings.push_back(
            workOf([&] { reading::value<QList<Product>>(QJsonDocument::fromJson(bytes)["data"]); }));
    }
    printRatio("the screen's share of a page of 1,000 products to reading it there", std::ranges::min(loads),
               std::ranges::min(readings));
}

#include "large_reply.moc"
