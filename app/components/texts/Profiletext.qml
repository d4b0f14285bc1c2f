import QtQuick

// The initials inside an avatar.
Regular {
    fontWeight: 600
    font.capitalization: Font.AllUppercase
}
