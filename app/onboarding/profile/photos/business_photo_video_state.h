/*
 * Holds two lists that share one limit: photos already uploaded, by path, and photos picked on the
 * device, by file.
 */
#pragma once
#include "onboarding/profile/photos/limited_picker.h"

// The photos of the business, ten at most.
class BusinessPhotoVideoState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QStringList uploadedPaths MEMBER uploadedPaths NOTIFY changed) // on the server
    Q_PROPERTY(QStringList pickedFiles MEMBER pickedFiles NOTIFY changed)
    Q_PROPERTY(LimitedPicker *picker READ picker CONSTANT)
public:
    explicit BusinessPhotoVideoState(QObject *parent = nullptr);

    Q_INVOKABLE void pickImages();
    Q_INVOKABLE void removeUploaded(int index) { remove(uploadedPaths, index); }
    Q_INVOKABLE void removePicked(int index) { remove(pickedFiles, index); }
    LimitedPicker *picker() { return &m_picker; }

    // C++ code that changes these lists directly has to emit changed() itself; only a write
    // through the property does so by itself.
    QStringList uploadedPaths;
    QStringList pickedFiles;

Q_SIGNALS:
    void changed();

private:
    // Both lists count together: four uploaded and six picked are full.
    bool isFull() const { return uploadedPaths.size() + pickedFiles.size() >= 10; }
    void remove(QStringList &photos, int index);

    LimitedPicker m_picker;
};
