#pragma once
#include <QObject>
#include <QQmlEngine>
#include <QTimer>

// Says when to search for what is being typed: once the typing has paused, and the text is long enough.
class SearchPause : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int minChars MEMBER m_minChars NOTIFY settingsChanged)
    Q_PROPERTY(int debounceMs MEMBER m_debounceMs NOTIFY settingsChanged)
    Q_PROPERTY(bool waiting READ waiting NOTIFY waitingChanged)
public:
    explicit SearchPause(QObject *parent = nullptr);

    bool waiting() const { return m_waiting; }
    Q_INVOKABLE void typed(const QString &text);
    void look(); // whether the pause is over; the timer calls it

Q_SIGNALS:
    void settingsChanged();
    void waitingChanged();
    void search(const QString &text); // trimmed

private:
    void setWaiting(bool waiting);

    int m_minChars = 3;
    int m_debounceMs = 400;
    bool m_waiting = false;
    QString m_text;
    qint64 m_due = 0;
    QTimer m_timer;
};
