#pragma once
#include <QString>

// What a text is that is typed where both products are searched and their pieces are counted.
struct TypedText {
    enum Kind {
        Pieces,   // a whole number, too short for any code of this shop
        Fraction, // of a piece
        Unclear,  // pieces, or one of the shop's codes
        Code,
        Words,
    };
    Kind kind = Words;
    int pieces = 0;
    bool isNumber() const { return kind <= Unclear; }
};

inline constexpr int digitsOfPieces = 3,
                     digitsOfGrams = 5; // a longer number is rather a code, or a part of one

TypedText readTyped(const QString &text, int mostDigits = digitsOfPieces);
bool beginsWithPieces(const QString &text); // "3egg"
