#include "core/fonts.h"
#include "core/assets.h"
#include <QDir>
#include <QFontDatabase>
#include <QGuiApplication>

using namespace Qt::StringLiterals;

void loadFonts()
{
    const QDir folder(Assets::path(u"fonts"_s));
    for (const QString &file : folder.entryList(QDir::Files))
        QFontDatabase::addApplicationFont(folder.filePath(file));

    const QString hindi = u"Till Sans Devanagari"_s;
    for (const QString &family : {u"Manrope"_s, u"Inter"_s, u"Roboto"_s, u"Courier Prime"_s})
        QFont::insertSubstitution(family, hindi);
    QFont::insertSubstitutions(u"Poppins"_s, {u"Inter"_s, hindi}); // Debian has no Poppins

    QFont usual = QGuiApplication::font();
    usual.setFamily(u"Manrope"_s);
    QGuiApplication::setFont(usual);
}
