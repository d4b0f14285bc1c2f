"""A small server that speaks the whole protocol of Quorvan, to try and test the client against."""
