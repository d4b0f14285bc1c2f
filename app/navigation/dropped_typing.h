#pragma once
#include "navigation/kept_keys.h"

// What is typed without looking, where it can't be meant: behind a save that has failed, to a question, or
// after a click that did nothing. None of it counts, nor what follows it, until no key has come for a
// second. Then the user reads what to type again. Who sees a key first: docs/keys_scans_taps.md
class DroppedTyping : public QObject {
    Q_OBJECT
public:
    static void begin(const KeptKeys &first);
    static void beginBehindClick();
    static void beginOnSheet(const QKeyEvent &key); // that takes no text
    static bool takes(const QKeyEvent &key);        // false: it counts
    static bool isUnderWay();
    static void stop(); // the user goes on elsewhere, and types there

private:
    DroppedTyping(const KeptKeys &first, int time);
    bool eventFilter(QObject *watched, QEvent *event) override;
    bool drops(const QKeyEvent &key);
    void awaitRest(int time);
    void end();

    KeptKeys m_keys;
    qint64 m_lastsUntil = 0;
    bool m_isBehindClick = false;
    bool m_hasBegun; // else the first key may still be meant: F9, or one that types nothing
};
