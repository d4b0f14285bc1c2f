import QtQuick
import Quorvan.Core
import Quorvan.Components

// The spinner.
SpinnerArc {
    id: root

    property int size: 60

    implicitWidth: size
    implicitHeight: size
    color: Theme.accent

    Endless on turn { item: root; duration: 1000 }
}
