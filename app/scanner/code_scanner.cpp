#include "scanner/code_scanner.h"
#include "components/files/file_picker.h"
#include "components/pictures/received_picture.h"
#include "platform/platform_services.h"
#include "scanner/codes.h"
#include <QCoroFuture>
#include <QElapsedTimer>
#include <QImageReader>
#include <QThreadPool>
#include <QtConcurrent>

// One picture at a time, and only while the computer has nothing better to do.
static QThreadPool *reader()
{
    static QThreadPool pool;
    pool.setMaxThreadCount(1);
    pool.setThreadPriority(QThread::LowPriority);
    return &pool;
}

static codes::Kinds kinds(bool productCodes)
{
    return productCodes ? codes::Kinds::OnProducts : codes::Kinds::All;
}

static QString readFile(const QString &file, codes::Kinds kinds)
{
    QImageReader picture;
    if (!openReceived(picture, file)) return {};
    picture.setAutoTransform(true);
    return codes::read(picture.read(), kinds);
}

void CodeScanner::setActive(bool active)
{
    if (m_active == active) return;
    m_active = active;
    const auto &multimedia = platformServices().multimedia;
    take(active && multimedia ? multimedia->openCamera() : nullptr);
}

void CodeScanner::take(std::unique_ptr<Camera> camera)
{
    m_camera.reset(camera.release());
    m_torchOn = false;
    show({});
    if (m_camera) {
        connect(m_camera.get(), &Camera::filmed, this, &CodeScanner::lookAt);
        connect(m_camera.get(), &Camera::failed, this, [this] { take(nullptr); });
    }
    Q_EMIT cameraChanged();
}

void CodeScanner::show(const QImage &picture)
{
    if (m_preview) m_preview->setPicture(picture);
}

void CodeScanner::toggleTorch()
{
    m_torchOn = !m_torchOn;
    if (m_camera) m_camera->setTorch(m_torchOn);
    Q_EMIT cameraChanged();
}

// What is filmed while an earlier picture is being read is only shown. Between two pictures the computer
// rests for as long as the first one took.
QCoro::Task<void> CodeScanner::lookAt(QImage picture)
{
    show(picture);
    if (m_isLooking || m_pickingImage || !m_rest.hasExpired()) co_return;

    m_isLooking = true;
    const QPointer self = this;
    QElapsedTimer time;
    time.start();
    const QString found = co_await QtConcurrent::run(reader(), codes::read, picture, kinds(m_productCodes));
    if (!self) co_return;
    m_isLooking = false;
    m_rest.setRemainingTime(time.elapsed());
    if (m_active && !found.isEmpty()) Q_EMIT captured(found);
}

QCoro::Task<void> CodeScanner::readPictureFile()
{
    if (m_pickingImage) co_return;
    m_pickingImage = true;
    Q_EMIT pickingImageChanged();

    const QPointer self = this;
    const QString file = co_await FilePicker::choosePicture();
    if (!self) co_return;
    QString code;
    if (!file.isEmpty()) code = co_await QtConcurrent::run(reader(), readFile, file, kinds(m_productCodes));
    if (!self) co_return;
    m_pickingImage = false;
    Q_EMIT pickingImageChanged();

    if (!code.isEmpty())
        Q_EMIT captured(code);
    else if (!file.isEmpty())
        Q_EMIT nothingFound();
}
