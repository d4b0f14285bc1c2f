#include "media/viewer/still_picture.h"
#include "components/pictures/picture_provider.h"

using namespace std::chrono_literals;

// What old graphics cards still take. The coarsest is for a picture that has no place yet.
static constexpr int Finest = 4096;
static constexpr int Coarsest = 256;

StillPicture::StillPicture(QQuickItem *parent) : LivePicture(parent)
{
    m_resting.setSingleShot(true);
    connect(&m_resting, &QTimer::timeout, this, &StillPicture::load);
}

void StillPicture::setAddress(const QUrl &address)
{
    if (address == m_address) return;
    m_address = address;
    m_shape = {0, 0};
    m_broken = false;
    ++m_token;
    setPicture({});
    m_resting.start(0ms);
    Q_EMIT changed();
}

void StillPicture::setLongestSide(int longestSide)
{
    longestSide = std::clamp(longestSide, Coarsest, Finest);
    if (std::exchange(m_longestSide, longestSide) != longestSide)
        m_resting.start(picture().isNull() ? 0ms : 150ms);
}

void StillPicture::load()
{
    if (m_address.isEmpty()) return;
    const PictureWish wish{.address = m_address, .cover = false, .longestSide = m_longestSide};
    PictureProvider::fetch(wish, {}, this, [this, token = ++m_token](const QImage &made) {
        if (token != m_token) return;
        if (!made.isNull()) setPicture(made);
        m_broken = picture().isNull();
        if (m_shape.isEmpty()) m_shape = made.size(); // once: each reading rounds it differently
        Q_EMIT changed();
    });
}
