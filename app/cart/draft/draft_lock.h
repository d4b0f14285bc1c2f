#pragma once
#include <QObject>
#include <memory>

// Keeps a draft as it is for as long as somebody holds it. A hold may outlive the draft.
//
//     const DraftLock::Hold hold = draft->lock();
class DraftLock : public QObject {
    Q_OBJECT
public:
    using Hold = std::shared_ptr<void>;

    [[nodiscard]] Hold hold();
    bool isHeld() const { return m_holds > 0; }

Q_SIGNALS:
    void changed();

private:
    int m_holds = 0;
};
