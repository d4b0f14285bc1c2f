#pragma once
#include <QCoroTask>
#include <QObject>
#include <QtQml/qqmlregistration.h>

// Takes pictures from the disk for a page of the profile: reduces each as the page wishes, and refuses one
// that is then larger than 2 MiB. What comes after it is gone is dropped.
class LimitedPicker : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(bool busy READ busy NOTIFY busyChanged)
public:
    static constexpr qint64 largestFile = 2'097'152;

    struct Wish {
        bool several = false;
        int quality = 0;                // 0: the file stays as it is
        int width = 0;                  // at most; 0: any
        std::function<void()> tooLarge; // tells the user
    };
    explicit LimitedPicker(Wish wish) : m_wish(std::move(wish)) {}

    // `take` gets the files one by one, for as long as it says true. Nothing happens while it is busy.
    QCoro::Task<void> pick(std::function<bool(const QString &file)> take);
    bool busy() const { return m_busy; }

Q_SIGNALS:
    void busyChanged();

private:
    void setBusy(bool busy);

    Wish m_wish;
    bool m_busy = false;
};
