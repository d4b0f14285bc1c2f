#pragma once
#include "core/storage/data_folder.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "media/camera/camera_screen_state.h"
#include "media/tests/viewer_window.h"

// A viewer with one picture, whose "Add more" has opened the camera.
class CameraWindow : public ViewerWindow {
public:
    explicit CameraWindow(const QString &way = QStringLiteral("sheet"), QSize size = {800, 600})
        : ViewerWindow(size)
    {
        const QString file = DataFolder::path() + QStringLiteral("/first.png"),
                      page = QStringLiteral("PictureView");
        QImage first(80, 60, QImage::Format_RGB32);
        first.fill(Qt::gray);
        first.save(file);
        const QVariantMap properties{{"imageFiles", QStringList(file)},
                                     {"mediaSource", int(MediaSource::Camera)}};
        m_viewerAnswer = way == u"sheet"   ? dialogs::childbottomsheet(page, properties)
                         : way == u"route" ? rootNavigator->push(page, properties)
                                           : panelNavProvider->push(page, properties);
        EVENTUALLY(m_viewer = viewer());
        grabWindow(); // lays it out
        QVERIFY(click(qsTr("addmoremedia")));
        EVENTUALLY(camera());
    }

    CameraScreenState *camera() const
    {
        const QQuickItem *page = shown("CameraScreen");
        return page ? page->findChild<CameraScreenState *>() : nullptr;
    }

    bool isBackAtViewer() const { return !camera() && !m_viewerAnswer.isGiven(); }

    QList<MediaItem> added() const
    {
        QList<MediaItem> items;
        for (const MediaEntry *entry : m_viewer->entries().mid(1))
            items += entry->item();
        return items;
    }

private:
    Answer m_viewerAnswer;
    QPointer<PictureViewState> m_viewer;
};
