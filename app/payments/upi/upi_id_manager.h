#pragma once
#include <QCoroTask>
#include <QObject>
#include <QtQml/qqmlregistration.h>

// What the sheet of the saved UPI ids does. The list itself is tillSettings->upiIds().
class UpiIdManager : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int deletingId MEMBER m_deletingId NOTIFY busyChanged) // 0: none
    Q_PROPERTY(int defaultingId MEMBER m_defaultingId NOTIFY busyChanged)
public:
    using QObject::QObject;

    Q_INVOKABLE QString faultOf(const QString &typed) const; // empty: it is an id
    Q_INVOKABLE void add(const QString &typed) { saveNewUpiId(typed); }
    Q_INVOKABLE void remove(int id, const QString &upiId) { confirmDeleteUpiId(id, upiId); }
    Q_INVOKABLE void makeDefault(int id) { setDefaultUpiId(id); }

Q_SIGNALS:
    void added();
    void busyChanged();

private:
    QCoro::Task<void> saveNewUpiId(QString typed);
    QCoro::Task<void> confirmDeleteUpiId(int id, QString upiId);
    QCoro::Task<void> setDefaultUpiId(int id);
    QCoro::Task<void> markWhile(int &mark, int id, QCoro::Task<bool> change);

    int m_deletingId = 0;
    int m_defaultingId = 0;
};
