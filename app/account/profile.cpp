#include "account/profile.h"
#include "core/formats/json_text.h"
#include "core/storage/pref_utils.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "server/api.h"
#include "server/raised.h"

using namespace Qt::StringLiterals;
void Profile::getUserDetails()
{
    nameController = userName();
    aboutController = about();
    profileMobileController = mobileNo();
    referralController.clear();
    Q_EMIT changed();
}

QCoro::Task<bool> Profile::registeraccount(QString imagePath, bool isRemoveImage)
{
    const QPointer<Profile> self = this;
    const QString name = nameController;
    const QString about = aboutController;
    const Raised removing(this, isRemoveImage ? &Profile::m_isRemovingPhoto : &Profile::m_isSaving,
                          &Profile::changed);

    const QJsonObject data = isRemoveImage ? QJsonObject{{u"removeprofileimage"_s, u"yes"_s}}
                                           : QJsonObject{{u"name"_s, name}, {u"about"_s, about}};
    FormData form{{u"data"_s, jsonText(data)}};
    if (!referralController.isEmpty()) form.add(u"referred_by"_s, referralController);
    if (!imagePath.isEmpty() && !isRemoveImage) form.addFile(u"profile_image"_s, imagePath);
    const Reply reply = co_await Api::formdatarequest(u"update profile Api"_s, HttpMethod::post,
                                                      u"user/update_profile"_s, form);
    if (!self) co_return false;
    if (!reply.succeeded()) {
        Util::showSnackBar(reply.failure());
        co_return false;
    }

    // Only what was sent is known to be on the server now.
    referralController.clear();
    if (isRemoveImage) {
        PrefUtils::setUserImage(u""_s);
    } else {
        PrefUtils::setusername(name);
        PrefUtils::setUserAbout(about);
    }
    if (!imagePath.isEmpty() && !isRemoveImage) {
        PrefUtils::setUserImage(reading::value<QString>(reply.body()[u"data"][u"profile_photo"]));
        utils::showsuccess(qsTr("photosaved"));
    }
    co_return true;
}

QString Profile::userName() const
{
    return PrefUtils::getusername();
}
QString Profile::mobileNo() const
{
    return PrefUtils::getMobile();
}

QString Profile::about() const
{
    const QString about = PrefUtils::getUserAbout();
    return about.isNull() ? u"Hi there! I'm using Quorvan to connect with friends."_s : about;
}

QString Profile::profilePhoto() const
{
    return m_isRemovingPhoto ? QString() : PrefUtils::getUserImage();
}
