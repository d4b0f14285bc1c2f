#pragma once
#include <QImage>
#include <QString>

// QR codes and bar codes as pictures.
namespace codes {
enum class Kinds { All, OnProducts };

// What the code in a picture says; empty: there is none. Takes its time: not for the UI thread.
QString read(const QImage &picture, Kinds kinds);

QImage drawQrCode(const QString &text); // a pixel for each of its squares; null: it can't hold that text
} // namespace codes
