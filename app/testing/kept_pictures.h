#pragma once
#include <QString>

class QImage;

// What a test has to show, for a person to look at. It is left in the folder that QUORVAN_PICTURES names,
// under the names of the test's function and row; without that variable nothing is kept. See also
// TestWindow::keepPicture().
bool arePicturesKept();
void keepPicture(const QImage &picture, const QString &name = {});
void keepPdf(const QString &file, const QString &name = {});
