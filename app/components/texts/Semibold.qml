// Titles and amounts.
Regular {
    fontFamily: "Inter"
    fontWeight: 600
}
