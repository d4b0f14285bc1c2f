import QtQuick

// Qt takes a text that was never set for a long one, which hears of each step of a scroll, and setting what stands there
// already doesn't count. So there is something here, which Regular takes away.
Text { text: "\t" }
