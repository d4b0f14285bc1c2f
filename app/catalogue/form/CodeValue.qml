import Quorvan.Catalogue
import Quorvan.Components

// A field for a code of its own: while it has the keyboard, a hand scanner reads into it.
ValueField {
    signal scanned(string code)

    validator: CodeFormatter {}
}
