import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation

// The form of a SheetFrame that may be higher than the window: its fields scroll, what is in `footer` stays in sight.
Form {
    id: root

    required property SheetFrame frame
    default property alias content: column.data
    property alias footer: foot.data

    readonly property real around: frame.heightAround + y + spacing + foot.implicitHeight
    readonly property real room: (Responsive.isMobile ? 1 : 0.9) * Window.height - around

    Flickable {
        Layout.fillWidth: true
        Layout.rightMargin: -Theme.Near // the scrollbar runs beside the fields
        Layout.preferredHeight: Math.min(contentHeight, Math.max(120, root.room))
        contentHeight: column.implicitHeight
        interactive: contentHeight > height
        boundsBehavior: Flickable.StopAtBounds
        clip: interactive
        T.ScrollBar.vertical: Scrollbar {}

        ColumnLayout { id: column; width: parent.width - Theme.Near; spacing: root.spacing }
    }
    ColumnLayout { id: foot; spacing: root.spacing }
}
