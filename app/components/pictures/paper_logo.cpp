#include "components/pictures/paper_logo.h"
#include "components/pictures/picture_provider.h"
#include "components/pictures/pictures.h"
#include <QCoroSignal>

// What is known of the picture at one address.
class KnownLogo : public QObject {
    Q_OBJECT
public:
    explicit KnownLogo(const QUrl &address) : m_address(address) {}

    QCoro::Task<QImage> picture(std::chrono::milliseconds patience)
    {
        ask();
        if (!m_wasAwaited) co_await qCoro(this, &KnownLogo::answered, patience);
        m_wasAwaited = true;
        co_return QImage(m_picture);
    }

Q_SIGNALS:
    void answered();

private:
    void ask()
    {
        if (std::exchange(m_isAsking, true)) return;
        const PictureWish wish{
            .address = m_address, .cover = false, .longestSide = 420}; // 70 pt at over 400 dpi
        PictureProvider::fetch(wish, {}, this, [this](const QImage &picture) {
            m_isAsking = false;
            m_picture = picture;
            Q_EMIT answered();
        });
    }

    QUrl m_address;
    QImage m_picture;
    bool m_isAsking = false;
    bool m_wasAwaited = false;
};

static QHash<QUrl, std::shared_ptr<KnownLogo>> known;

QCoro::Task<QImage> paperLogo(QString path, std::chrono::milliseconds patience)
{
    const QUrl address = Pictures::address(path);
    if (address.isEmpty()) co_return {};
    if (!known.contains(address)) known.insert(address, std::make_shared<KnownLogo>(address));
    const std::shared_ptr<KnownLogo> logo = known.value(address); // the session may end meanwhile
    co_return co_await logo->picture(patience);
}

void forgetPaperLogos()
{
    known.clear();
}

#include "paper_logo.moc"
