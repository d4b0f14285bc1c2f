import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation

// An amount or a percentage. It shows its bound `value` and only asks for another one.
HeadingTextFormField {
    id: root

    property string value
    property bool isPercent: false
    signal edited(string text)

    function call() {
        forceActiveFocus(Qt.TabFocusReason)
        selectAll()
    }

    implicitWidth: isPercent ? 84 : 116
    implicitHeight: 38
    leftPadding: isPercent ? Theme.Close : 26
    rightPadding: isPercent ? 26 : Theme.Near // where the sums end
    text: value
    showhinttext: false
    horizontalAlignment: TextInput.AlignRight
    inputMethodHints: Qt.ImhFormattedNumbersOnly
    maximumLength: 12
    validator: DecimalInputFormatter {}
    onTextEdited: {
        edited(text)
        if (text !== value) text = Qt.binding(() => root.value)
    }

    // Or the code that is typed next would be a part of it.
    onAccepted: {
        DoubleClick.dropSecondHalf()
        PanelPageScope.page?.keyboardReturned()
    }

    Regular {
        x: root.isPercent ? root.width - width - 10 : 10
        height: root.height
        text: root.isPercent ? "%" : "₹"
        color: Theme.muted
    }
    Regular {
        visible: root.length === 0
        x: root.width - root.rightPadding - width
        height: root.height
        text: root.isPercent ? "0" : "0.00"
        color: Theme.muted
    }
}
