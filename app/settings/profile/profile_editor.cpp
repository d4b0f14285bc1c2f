#include "settings/profile/profile_editor.h"
#include "account/auth_provider.h"
#include "server/raised.h"
#include <QPointer>

static int photosPicked = 0; // in any editor: a removal outlives its page

static Profile *profile()
{
    return authProvider->profile();
}

ProfileEditor::ProfileEditor(QObject *parent) : QObject(parent)
{
    connect(profile(), &Profile::changed, this, &ProfileEditor::changed);
    if (profile()->isSaving()) return;
    // What was typed and left in an earlier editor would look saved.
    profile()->nameController = profile()->userName();
    profile()->aboutController = profile()->about();
    Q_EMIT profile()->changed();
}

QString ProfileEditor::storedPhoto() const
{
    return m_isRemovingPhoto ? QString() : profile()->profilePhoto();
}

bool ProfileEditor::hasUnsavedText() const
{
    return profile()->nameController != profile()->userName() ||
           profile()->aboutController != profile()->about();
}

void ProfileEditor::saveName()
{
    saveField(&m_isEditingName, &profile()->nameController);
}

void ProfileEditor::saveAbout()
{
    saveField(&m_isEditingAbout, &profile()->aboutController);
}

QCoro::Task<void> ProfileEditor::saveField(bool *isEditing, const QString *text)
{
    const QPointer self = this;
    const QString sent = *text;
    if (!co_await profile()->registeraccount() || !self) co_return;
    if (*text == sent) *isEditing = false; // else the user has typed on
    Q_EMIT changed();
}

QCoro::Task<void> ProfileEditor::uploadPhoto(QString file)
{
    const QPointer self = this;
    ++photosPicked;
    m_pickedImage = file;
    Q_EMIT changed();
    if (co_await profile()->registeraccount(file) || !self || m_pickedImage != file) co_return;
    m_pickedImage.clear();
    Q_EMIT changed();
}

// The texts go first. The removal follows also if the page has closed, but never for the next user, and
// never for a photo that was picked meanwhile.
QCoro::Task<void> ProfileEditor::removePhoto()
{
    const QPointer shared = profile();
    const QString user = shared->mobileNo();
    const int photo = photosPicked;
    m_pickedImage.clear();
    const Raised removing(this, &ProfileEditor::m_isRemovingPhoto, &ProfileEditor::changed);
    co_await shared->registeraccount();
    if (shared && shared->mobileNo() == user && photo == photosPicked)
        co_await shared->registeraccount({}, true);
}
