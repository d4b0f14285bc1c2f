/*
 * Adds chosen photos one by one until the limit is reached, and removes them by index.
 */
#include "onboarding/profile/photos/business_photo_video_state.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"

BusinessPhotoVideoState::BusinessPhotoVideoState(QObject *parent)
    : QObject(parent),
      m_picker({.several = true, .quality = 85, .width = 1800, .tooLarge = [] {
                    Util::showSnackBar(qsTr("photoskipped"));
                }})
{
}

void BusinessPhotoVideoState::pickImages()
{
    if (isFull()) return Util::showSnackBar(qsTr("photosfull"));
    m_picker.pick([this](const QString &file) {
        // Asked again for each file, as several can be chosen at once: with eight photos present,
        // two of three are taken and the third ends the picking.
        if (isFull()) {
            Util::showSnackBar(qsTr("photosreachedlimit"));
            return false;
        }
        pickedFiles.append(file);
        Q_EMIT changed();
        return true;
    });
}

void BusinessPhotoVideoState::remove(QStringList &photos, int index)
{
    // An index that no longer exists is ignored.
    if (index < 0 || index >= photos.size()) return;
    photos.removeAt(index);
    Q_EMIT changed();
}
