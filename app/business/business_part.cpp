#include "business/business_part.h"
#include "business/add_busines_provider.h"
#include "core/pages/answer.h"
#include "dialogs/troubles.h"
#include <vector>

static std::vector<BusinessPart *> parts;
static int refreshed = 0; // the business for which the parts have been loaded

// Whatever a part does may make other parts, or end them.
static void forEachPart(const std::function<void(BusinessPart *)> &act)
{
    for (BusinessPart *part : std::vector(parts))
        if (std::ranges::find(parts, part) != parts.end()) act(part);
}

struct BusinessPart::Question {
    Answer reply;
    bool isDropped = false; // also between the reply and the turn in which it is handed over

    // Whoever waits goes on at once, not with the answer of a slow server.
    void drop()
    {
        isDropped = true;
        reply.give();
    }
};

BusinessPart::BusinessPart()
{
    parts.push_back(this);
    m_catchUp.setSingleShot(true);
    m_catchUp.callOnTimeout([this] { catchUp(refreshed); });
    if (refreshed) m_catchUp.start(0); // what derives from this is not made yet
}

BusinessPart::~BusinessPart()
{
    std::erase(parts, this);
    dropQuestions();
}

QCoro::Task<void> BusinessPart::reload(int)
{
    co_return;
}

void BusinessPart::clearAll()
{
    refreshed = 0;
    for (BusinessPart *part : parts) {
        part->m_catchUp.stop();
        part->dropQuestions();
    }
    forEachPart([](BusinessPart *part) { part->clear(); });
    troubles->clear(); // their buttons would open bills of the former one
}

bool BusinessPart::anyHoldsUnsavedInput()
{
    return std::ranges::any_of(parts, &BusinessPart::holdsUnsavedInput);
}

QCoro::Task<void> BusinessPart::reloadAll(int business)
{
    refreshed = business;
    std::vector<QCoro::Task<void>> loads;
    forEachPart([&](BusinessPart *part) {
        if (refreshed != business) return; // an earlier part has led to another one
        part->m_catchUp.stop();
        loads.push_back(part->reload(business));
    });
    for (QCoro::Task<void> &load : loads)
        co_await load;
}

int BusinessPart::selectedBusiness()
{
    return business->id();
}

QCoro::Task<Reply> BusinessPart::request(QString label, HttpMethod method, QString path, QJsonObject body)
{
    return whileWanted(label, Api::request(label, method, path, body));
}

QCoro::Task<Reply> BusinessPart::formdatarequest(QString label, HttpMethod method, QString path,
                                                 FormData form)
{
    return whileWanted(label, Api::formdatarequest(label, method, path, form));
}

static QCoro::Task<void> pass(QCoro::Task<Reply> asked, Answer reply)
{
    reply.give(QVariant::fromValue(co_await asked));
}

QCoro::Task<Reply> BusinessPart::whileWanted(QString label, QCoro::Task<Reply> asked)
{
    const auto question = std::make_shared<Question>();
    if (const auto older = std::exchange(m_questions[label], question)) older->drop();
    pass(std::move(asked), question->reply);
    const QVariant found = co_await question->reply;
    if (question->isDropped) co_return Reply(Reply::Dropped, QString());
    m_questions.remove(label);
    co_return found.value<Reply>();
}

void BusinessPart::dropQuestions()
{
    for (const auto &question : std::exchange(m_questions, {}))
        question->drop();
}
