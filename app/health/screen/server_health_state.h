#pragma once
#include "core/countdown.h"
#include <QVariant>

// The dashboard while it is open: it asks at once and a minute after each answer, and makes the pages.
class ServerHealthState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Countdown *countdown READ countdown CONSTANT)
    Q_PROPERTY(QVariantList pages READ pages NOTIFY pagesChanged)
    Q_PROPERTY(QString staleNotice READ staleNotice NOTIFY pagesChanged)
public:
    explicit ServerHealthState(QObject *parent = nullptr);

    Countdown *countdown() { return &m_countdown; }
    QVariantList pages() const { return m_pages; } // a HealthBlock for each tab; none without a snapshot
    QString staleNotice() const;                   // empty while the figures are those of the last answer

    Q_INVOKABLE void refreshServerHealth();

Q_SIGNALS:
    void pagesChanged();

private:
    void followRequest();
    void buildPages();

    Countdown m_countdown{this};
    QVariantList m_pages;
};
