import Quorvan.Core

// The search field above a list.
SearchFieldWidget {
    radius: Theme.Close
    fillColor: Theme.page
}
