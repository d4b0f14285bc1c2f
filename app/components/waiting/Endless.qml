import QtQuick

// Goes from 0 to 1 over and over, while its item can be seen: else it would keep the window drawing, or the processor
// busy behind a hidden one.
NumberAnimation {
    required property Item item

    running: item.visible && item.Window.visibility !== Window.Hidden && item.Window.visibility !== Window.Minimized
    from: 0
    to: 1
    loops: Animation.Infinite
}
