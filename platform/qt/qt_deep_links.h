#pragma once
#include "platform/deep_links.h"

// The desktop starts the program that a link belongs to, with the link as an argument.
class QtDeepLinks : public DeepLinks {
    Q_OBJECT
public:
    QUrl initialLink() const override;
    bool startedAgain(const QStringList &arguments) override;

private:
    QUrl m_latest;
};
