#pragma once
#include <QPointer>
#include <QQuickWindow>

// Qt's layouts (6.4) go on measuring a row that was taken out of them until the next frame. One that is
// deleted before that crashed the program if its layout got another width meanwhile, and a window in the tray
// has no next frame. So whatever waits for a frame to be laid out is laid out before a row is deleted.
class RemovedRows : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickWindow *window MEMBER m_window)
public:
    explicit RemovedRows(QObject *parent = nullptr);

private:
    bool eventFilter(QObject *watched, QEvent *event) override;

    QPointer<QQuickWindow> m_window;
};
