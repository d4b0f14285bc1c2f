#pragma once
#include <QCoroTask>
#include <QObject>
#include <QtQml/qqmlregistration.h>

// Which of the profile's fields are open, and the photo on its way to the server. What the server has not
// taken never looks saved.
class ProfileEditor : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool ismobileproname MEMBER m_isEditingName NOTIFY changed)
    Q_PROPERTY(bool ismobileproabout MEMBER m_isEditingAbout NOTIFY changed)
    Q_PROPERTY(QString pickedImage READ pickedImage NOTIFY changed) // shown in place of the stored photo
    Q_PROPERTY(QString storedPhoto READ storedPhoto NOTIFY changed)
    Q_PROPERTY(bool hasUnsavedText READ hasUnsavedText NOTIFY changed)
public:
    explicit ProfileEditor(QObject *parent = nullptr);

    Q_INVOKABLE void saveName();
    Q_INVOKABLE void saveAbout();
    Q_INVOKABLE void changePhoto(const QString &file) { file.isEmpty() ? removePhoto() : uploadPhoto(file); }

    QString pickedImage() const { return m_pickedImage; }
    QString storedPhoto() const;
    bool hasUnsavedText() const;

Q_SIGNALS:
    void changed();

private:
    QCoro::Task<void> saveField(bool *isEditing, const QString *text);
    QCoro::Task<void> uploadPhoto(QString file);
    QCoro::Task<void> removePhoto();

    bool m_isEditingName = false;
    bool m_isEditingAbout = false;
    int m_isRemovingPhoto = 0;
    QString m_pickedImage;
};
