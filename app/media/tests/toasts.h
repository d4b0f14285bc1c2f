#pragma once
#include "dialogs/messages.h"
#include <QSignalSpy>

// What the user is told while this lives.
class Toasts : public QSignalSpy {
public:
    Toasts() : QSignalSpy(messages.operator->(), &Messages::toast) {}

    QStringList take(Messages::Kind kind = Messages::Warning)
    {
        QStringList texts;
        removeIf([&](const QVariantList &toast) {
            if (toast[1].value<Messages::Kind>() != kind) return false;
            texts += toast[0].toString();
            return true;
        });
        return texts;
    }
};
