import Quorvan.Core

// A field for links and names: round corners, and the hint only while it is empty.
HeadingTextFormField {
    showhinttext: false
    radius: Theme.ButtonRadius
}
