#pragma once
#include "cart/pieces/draft_text.h"

// The file that goes with a purchase, mostly a photo of the supplier's bill. Its text is the file's path.
class Attachment : public DraftText {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The editor's state makes it.")
    Q_PROPERTY(QString name READ name NOTIFY changed)
    Q_PROPERTY(bool isImagePath READ isImagePath NOTIFY changed)
    Q_PROPERTY(QString fileTypeLabel READ fileTypeLabel NOTIFY changed)
public:
    using DraftText::DraftText;

    QString name() const;
    bool isImagePath() const;
    QString fileTypeLabel() const;

    Q_INVOKABLE void pick() { pickAttachment(); }

private:
    QString extension() const;
    QCoro::Task<void> pickAttachment();
};
