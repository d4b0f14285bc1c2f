import Quorvan.Core

// A grey caption.
Regular {
    color: Theme.muted
}
