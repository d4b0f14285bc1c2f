pragma Singleton
import QtQuick
import Quorvan.Dialogs
import Quorvan.Navigation

// Pages that many open in the same way. Any other page is opened by its name: RootNavigator.push("BusinessInfo").
QtObject {
    // The picker without a field, for those who have another thing to press:
    //
    //     AppRoutes.gotoAllDropdown(line.units, unit => unit.unitName, unit => state.choose(unit.id), line.unit,
    //                               unit => unit.price, qsTr("selectunit"))
    function gotoAllDropdown(items, itemLabel, onSelected, selectedItem, subtitleBuilder, title) {
        Dialogs.showAdaptiveSheet("AllDropdown", {
            title: title, items: items, itemLabel: itemLabel, subtitleBuilder: subtitleBuilder,
            selection: Array.from([selectedItem]).filter(item => (item ?? "") !== "")
        }, true, false).then(chosen => { if (chosen) onSelected(chosen[0]) })
    }

    function gotoWebViewPage(url, title) {
        RootNavigator.push("WebViewPage", {url: url, title: title})
    }

    function gotoPictureView(isViewOnly, actions = [], imageFiles = [], imageUrls = []) {
        RootNavigator.push("PictureView", {
            isViewOnly: isViewOnly, actions: actions, imageFiles: imageFiles, imageUrls: imageUrls
        })
    }
}
