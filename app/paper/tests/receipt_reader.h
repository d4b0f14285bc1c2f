#pragma once
#include <QImage>
#include <QStringList>

// What a receipt printer makes of a job. It shares no code with the generator.
struct ReadReceipt {
    struct Piece {
        QString text;
        int left = 0; // dots
        int right = 0;
        bool bold = false;
    };
    struct Line {
        QList<Piece> pieces;
        QImage picture; // in place of text

        QString text() const; // its pieces with "|" between them, "[picture]", or empty
    };

    // Empty, or the first thing that is wrong: a command that is unknown or cut short, text over other text.
    QString fault;
    QList<Line> lines; // empty ones too
    int cuts = 0;
    int labels = 0; // feeds to the next one
    QImage paper;

    QStringList texts() const; // of the lines that hold something, without the rules
    QList<QImage> pictures() const;
};

ReadReceipt readReceipt(const QByteArray &bytes, int dots = 576); // 384 on 58 mm paper
