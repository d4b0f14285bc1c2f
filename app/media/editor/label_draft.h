#pragma once
#include "media/editor/picture_edits.h"
#include <QPointer>

// The label that is being typed. The picture gets it only when it is done.
class LabelDraft : public QObject, public TextItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString text MEMBER text NOTIFY changed)
    Q_PROPERTY(QColor color MEMBER color NOTIFY changed)
    Q_PROPERTY(qreal fontSize MEMBER fontSize NOTIFY changed)
    Q_PROPERTY(bool hasBackground MEMBER hasBackground NOTIFY changed)
    Q_PROPERTY(QColor textColor READ textColor NOTIFY changed)
    Q_PROPERTY(QFont previewStyle READ previewStyle NOTIFY changed)
    Q_PROPERTY(QString fontLabel READ fontLabel NOTIFY changed)
public:
    using QObject::QObject;

    QFont previewStyle() const { return font(qRound(fontSize)); }
    QString fontLabel() const;

    Q_INVOKABLE void begin(PictureEdits *edits, int existing); // -1: a new one
    Q_INVOKABLE void nextFontStyle();
    Q_INVOKABLE void done(); // a blank text changes nothing

Q_SIGNALS:
    void changed();

private:
    QPointer<PictureEdits> m_edits;
    int m_existing = -1;
};
