#include "purchase/attachment.h"
#include "components/files/file_picker.h"
#include "core/translation_service.h"
#include <QFileInfo>
#include <QPointer>

QString Attachment::name() const
{
    return QFileInfo(text()).fileName();
}

bool Attachment::isImagePath() const
{
    static const QStringList ofImages{"jpg", "jpeg", "png", "heic", "webp", "gif", "bmp"};
    return ofImages.contains(extension());
}

QString Attachment::fileTypeLabel() const
{
    if (isImagePath()) return qsTr("attachedimage");
    if (extension() == u"pdf") return qsTr("attachedpdf");
    if (extension() == u"doc" || extension() == u"docx") return qsTr("attachedword");
    return extension().toUpper();
}

QString Attachment::extension() const
{
    return QFileInfo(text()).suffix().toLower();
}

QCoro::Task<void> Attachment::pickAttachment()
{
    const QPointer self = this;
    const QStringList files = (co_await FilePicker::pickAttachment()).toStringList();
    if (self && !files.isEmpty()) setText(files.first());
}
