#pragma once
#include "components/pictures/live_picture.h"
#include <QTimer>

// A picture that is read anew, as fine as it is seen, when it is zoomed, and stays in sight meanwhile.
class StillPicture : public LivePicture {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QUrl address MEMBER m_address WRITE setAddress NOTIFY changed) // empty: nothing is held
    Q_PROPERTY(int longestSide MEMBER m_longestSide WRITE setLongestSide NOTIFY changed) // on the screen
    Q_PROPERTY(QSizeF shape READ shape NOTIFY changed) // its proportions; empty until it is there
    Q_PROPERTY(bool broken MEMBER m_broken NOTIFY changed)
public:
    explicit StillPicture(QQuickItem *parent = nullptr);

    void setAddress(const QUrl &address);
    void setLongestSide(int longestSide);
    QSizeF shape() const { return m_shape; }

Q_SIGNALS:
    void changed();

private:
    void load();

    QUrl m_address;
    int m_longestSide = 0;
    QSizeF m_shape{0, 0};
    bool m_broken = false;
    int m_token = 0;
    QTimer m_resting;
};
