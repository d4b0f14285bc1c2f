#include "platform/qt/printing/watched_spooler.h"
#include "platform/qt/on_first_use.h"
#include "platform/qt/own_thread.h"
#include "platform/qt/printing/socket_job.h"
#include "platform/spooling/system_spooler.h"
#include <QDeadlineTimer>
#include <QFutureWatcher>
#include <mutex>

// Never deleted: a thread that hangs may outlive everything.
static const SystemSpooler *systemSpooler()
{
    static auto *spooler = new OnFirstUse<SystemSpooler>("quorvanspooling", "makeSystemSpooler");
    return spooler->get();
}

static QCoro::Task<bool> endsWithin(QFuture<void> work, std::chrono::milliseconds time)
{
    Alarm alarm;
    QFutureWatcher<void> watcher;
    QObject::connect(&watcher, &QFutureWatcherBase::finished, &alarm, &Alarm::ring);
    watcher.setFuture(work);
    co_await alarm.rungWithin(time);
    co_return work.isFinished();
}

namespace {
// Shared by a job's thread and whoever waits for it. Once the job is given up, no further piece is written.
class Progress {
public:
    explicit Progress(std::chrono::milliseconds patience) : m_patience(patience), m_deadline(patience) {}

    bool mayWrite()
    {
        const std::lock_guard lock(m_mutex);
        if (m_givenUp) return false;
        m_deadline.setRemainingTime(m_patience);
        return m_begun = true;
    }

    std::chrono::milliseconds timeLeft() // none: the job is given up herewith
    {
        const std::lock_guard lock(m_mutex);
        const std::chrono::milliseconds left(m_deadline.remainingTime());
        m_givenUp = left.count() == 0;
        return left;
    }

    bool hasBegun() const { return m_begun; } // of a job that was given up

private:
    std::mutex m_mutex;
    std::chrono::milliseconds m_patience;
    QDeadlineTimer m_deadline;
    bool m_begun = false;
    bool m_givenUp = false;
};
} // namespace

QCoro::Task<QStringList> WatchedSpooler::installedPrinters()
{
    const SystemSpooler *spooler = systemSpooler();
    if (!spooler) co_return {};
    const auto listing = onOwnThread([spooler] {
        QStringList names;
        for (const std::u16string &name : spooler->installedPrinters())
            names.append(QString::fromStdU16String(name));
        return names;
    });
    co_return co_await endsWithin(QFuture<void>(listing), patience) ? listing.result() : QStringList();
}

QCoro::Task<PrintOutcome> WatchedSpooler::printRaw(QString printer, QByteArray bytes)
{
    const SystemSpooler *spooler = systemSpooler();
    if (!spooler) co_return PrintOutcome::NotSent;
    const auto progress = std::make_shared<Progress>(patience);
    const auto job = onOwnThread([=] {
        return spooler->printRaw(printer.toStdU16String(), std::string_view(bytes.constData(), bytes.size()),
                                 [&] { return progress->mayWrite(); });
    });
    for (auto left = progress->timeLeft(); left.count() > 0; left = progress->timeLeft())
        if (co_await endsWithin(QFuture<void>(job), left)) co_return job.result();

    qCWarning(transports) << "the spooler stands still with a job for" << printer;
    co_return progress->hasBegun() ? PrintOutcome::BrokeOff : PrintOutcome::NotSent;
}
