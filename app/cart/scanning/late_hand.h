#pragma once
#include "cart/scanning/hand_deed.h"

// Does scans and keys as if the hand had waited: each once what the last one has opened has the keyboard.
class LateHand {
public:
    bool isBusy() const { return m_isBusy; }
    bool isReadyFor(const HandDeed &deed); // true also when that keyboard doesn't come
    void act(const HandDeed &deed);
    void awaitKeyboard() { m_opens = true; } // of a page that has just opened
    bool hasSavedNothing();                  // though F9 was the last one

private:
    bool isKeyboardThere() const;
    static void press(const QKeyEvent &key);

    bool m_isBusy = false;
    bool m_opens = false; // the last one may have opened something, which gets the keyboard
    int m_looks = 0;      // for that
    bool m_hasEnded = false;
};
