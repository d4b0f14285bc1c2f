#pragma once
#include <QImage>
#include <QString>

// QR codes and bar codes as pictures.
namespace codes {
enum class Kinds { All, OnProducts };

// What the code in a picture says; empty: there is none. Takes its time: not for the UI thread.
QString read(const QImage &picture, Kinds kinds);

enum class ErrorCorrection { L, M, Q, H };

struct QrLook {
    ErrorCorrection level = ErrorCorrection::L;
    int margin = 1; // white squares around it
    int within = 0; // pixels: each square gets as many whole ones as fit, but at least one
};

QImage drawQrCode(const QString &text, QrLook look = {}); // null: it can't hold that text

// The stripes of a Code 128, all of one width, true where they are black; without the white at both ends.
QList<bool> code128(const QString &text); // empty: it can't hold that text
} // namespace codes
