import QtQuick
import QtQuick.Templates as T
import Quorvan.Core
import Quorvan.Reports

// The frame around its `contentItem`.
T.Control {
    id: root

    property color color: Theme.raised
    property color edge: Tones.edge

    implicitHeight: implicitContentHeight + topPadding + bottomPadding
    padding: Theme.Near
    background: Rectangle { radius: Theme.BoxRadius; color: root.color; border.color: root.edge }
}
