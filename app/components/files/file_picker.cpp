#include "components/files/file_picker.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "platform/platform_services.h"

using namespace Qt::StringLiterals;

Answer FilePicker::pickPicture(bool showRemove)
{
    return open({{"showRemove", showRemove}});
}

Answer FilePicker::pickAttachment()
{
    return open({{"showFiles", true}});
}

Answer FilePicker::open(const QVariantMap &offered)
{
    const auto pick = [](QVariantMap offered, Answer answer) -> QCoro::Task<> {
        const auto &multimedia = platformServices().multimedia;
        offered.insert(u"showCamera"_s, multimedia && multimedia->hasCamera());
        const QString source =
            (co_await dialogs::childbottomsheet(u"FilePickerBottomSheet"_s, offered)).toString();
        QStringList files;
        if (source == "file"_L1)
            files = co_await pickDocumentss();
        else if (source == "gallery"_L1 || source == "camera"_L1)
            files = co_await pickImage(source);
        answer.give(files.isEmpty() && source != "remove"_L1 ? QVariant() : files);
    };
    const Answer answer;
    pick(offered, answer);
    return answer;
}

QCoro::Task<QStringList> FilePicker::choosePictures(bool several)
{
    const FileDialogs::Filter pictures{qsTr("pictures"), {u"*.jpg"_s, u"*.jpeg"_s, u"*.png"_s, u"*.webp"_s}};
    return platformServices().fileDialogs->openFiles(qsTr("gallery"), {pictures}, several);
}

QCoro::Task<QString> FilePicker::choosePicture()
{
    co_return (co_await choosePictures(false)).value(0);
}

static QCoro::Task<QString> takePhoto()
{
    co_return (co_await Util::showAdaptiveSheet(u"TakePhoto"_s, {}, false, false)).toString();
}

QCoro::Task<QStringList> FilePicker::pickImage(QString source)
{
    const QString image = co_await (source == "camera"_L1 ? takePhoto() : choosePicture());
    if (image.isEmpty()) co_return {};
    const QVariantMap wish{{"image", QUrl::fromLocalFile(image)}, {"quality", 25}};
    const QVariant cut = co_await Util::showAdaptiveSheet(u"ImageCropper"_s, wish, false, false);
    co_return cut.toString().isEmpty() ? QStringList() : QStringList(cut.toString());
}

QCoro::Task<QStringList> FilePicker::pickDocumentss()
{
    const FileDialogs::Filter documents{
        qsTr("documents"), {u"*.jpg"_s, u"*.png"_s, u"*.jpeg"_s, u"*.pdf"_s, u"*.doc"_s, u"*.docx"_s}};
    return platformServices().fileDialogs->openFiles(qsTr("file"), {documents}, true);
}
