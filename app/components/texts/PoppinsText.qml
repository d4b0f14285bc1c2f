// A text in the typeface of titles, at normal weight.
Regular {
    fontFamily: "Inter"
}
