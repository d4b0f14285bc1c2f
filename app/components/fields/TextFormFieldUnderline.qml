// A field that looks like a text with a line under it.
HeadingTextFormField {
    underlineBorder: true
    showhinttext: false
}
