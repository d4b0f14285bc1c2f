#include "components/files/share.h"
#include "core/storage/copy_file.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "platform/platform_services.h"
#include <QClipboard>
#include <QFileInfo>
#include <QGuiApplication>
#include <QUrl>

using namespace Qt::StringLiterals;

static QCoro::Task<> saveCopy(QString file)
{
    const QFileInfo info(file);
    const QString target =
        co_await platformServices().fileDialogs->saveFile(qsTr("savecopy"), info.fileName());
    if (target.isEmpty() || QFileInfo(target) == info) co_return;
    if (copyFile(file, target))
        utils::showsuccess(qsTr("filesaved"));
    else
        utils::showWarning(qsTr("filenotsaved"));
}

static QCoro::Task<> share(QString text, QString file)
{
    const QVariantMap offered{{"hasText", !text.isEmpty()}, {"hasFile", !file.isEmpty()}};
    const QVariant wish = co_await dialogs::childbottomsheet(u"ShareSheet"_s, offered);
    if (wish == "copy") {
        QGuiApplication::clipboard()->setText(text);
        utils::showsuccess(qsTr("copied"));
    } else if (wish == "save") {
        co_await saveCopy(file);
    } else if (wish == "folder") {
        platformServices().linkOpener->open(QUrl::fromLocalFile(QFileInfo(file).absolutePath()));
    }
}

void Share::open(const QString &text, const QString &file)
{
    share(text, file);
}
