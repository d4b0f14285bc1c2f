#pragma once
#include "core/lists/row_list.h"
#include "restaurant/records/kitchen_status.h"
#include <QCoroTask>
#include <QDateTime>
#include <QSet>

// The kitchen's lines of one ticket that are in the same lane.
struct KitchenCard {
    Q_GADGET
    Q_PROPERTY(QString title MEMBER title CONSTANT)
    Q_PROPERTY(QString note MEMBER note CONSTANT)
    Q_PROPERTY(QVariantList lines MEMBER lines CONSTANT) // {lineId, text, note, isMovable}
public:
    QString key;
    QString title;
    QString note;
    QDateTime sentAt;
    int ticket = 0; // 0: the server has not told it yet
    QVariantList lines;
    bool operator==(const KitchenCard &) const = default;
};

// One lane of the kitchen display, oldest card first.
class KitchenLaneState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Cooking::KitchenStatus status MEMBER m_status NOTIFY statusChanged)
    Q_PROPERTY(RowListModel *cards READ cards CONSTANT)
public:
    explicit KitchenLaneState(QObject *parent = nullptr);

    RowListModel *cards() { return &m_cards; }
    Q_INVOKABLE void moveOn(const QList<int> &lineIds) { move(lineIds, KitchenStatus(int(m_status) + 1)); }
    // If the settings allow it, after a question.
    Q_INVOKABLE void cancel(int lineId, const QString &text) { askAndCancel(lineId, text); }

Q_SIGNALS:
    void statusChanged();

private:
    void look();
    QCoro::Task<void> move(QList<int> lineIds, KitchenStatus status);
    QCoro::Task<void> askAndCancel(int lineId, QString text);

    KitchenStatus m_status = KitchenStatus::Pending;
    QSet<int> m_moving; // lines whose move the server has not answered yet
    RowList<KitchenCard, &KitchenCard::key> m_cards{this};
};
