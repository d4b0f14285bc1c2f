import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation

// Leads to one document of the web site.
ColumnLayout {
    id: root

    required property string path
    property alias position: slide.position
    property alias text: row.text
    property alias iconName: row.iconName
    property bool isLast

    spacing: Theme.Tight

    AppHorizontalAnimation {
        id: slide
        Layout.fillWidth: true
        implicitHeight: row.implicitHeight

        SettingsWidget {
            id: row
            width: slide.width
            subtitle: text
            onClicked: PanelNavigationProvider.push("WebViewPage", {url: Deployment.text("pelloraSite") + root.path, title: text})
        }
    }
    DotedDivider { Layout.fillWidth: true; visible: !root.isLast; leftPadding: Theme.Close; rightPadding: Theme.Close }
}
