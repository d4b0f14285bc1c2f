#pragma once
#include <QCoroTask>
#include <QObject>
#include <QtQml/qqmlregistration.h>

// How the signed-in user appears, and the fields in which that is edited.
class Profile : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(QString userName READ userName NOTIFY changed)
    Q_PROPERTY(QString about READ about NOTIFY changed)
    Q_PROPERTY(QString profilePhoto READ profilePhoto NOTIFY changed) // a path on the server
    Q_PROPERTY(QString mobileNo READ mobileNo NOTIFY changed)

    Q_PROPERTY(QString nameController MEMBER nameController NOTIFY changed)
    Q_PROPERTY(QString aboutController MEMBER aboutController NOTIFY changed)
    Q_PROPERTY(QString profileMobileController MEMBER profileMobileController NOTIFY changed)
    Q_PROPERTY(QString referralController MEMBER referralController NOTIFY changed)
    Q_PROPERTY(bool isSaving READ isSaving NOTIFY changed)
public:
    using QObject::QObject;

    // Takes the profile as it is stored on this device, into the fields too.
    Q_INVOKABLE void getUserDetails();

    // Sends name and about text, with a new photo unless the path is empty; or has the photo removed.
    QCoro::Task<bool> registeraccount(QString imagePath = {}, bool isRemoveImage = false);
    Q_INVOKABLE void save(const QString &imagePath = {}) { registeraccount(imagePath); }

    QString userName() const;
    QString about() const;
    QString profilePhoto() const;
    QString mobileNo() const;

    QString nameController;
    QString aboutController;
    QString profileMobileController;
    QString referralController;
    bool isSaving() const { return m_isSaving || m_isRemovingPhoto; }

Q_SIGNALS:
    void changed();

private:
    int m_isSaving = 0;
    int m_isRemovingPhoto = 0; // it comes back when the server refuses
};
