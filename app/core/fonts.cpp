#include "core/fonts.h"
#include "core/assets.h"
#include <QDir>
#include <QFontDatabase>
#include <QGuiApplication>

using namespace Qt::StringLiterals;

// Qt says of each Latin typeface that it has no Hindi letters, though it takes them from the next one.
static void dropKnownGaps()
{
    static const QtMessageHandler usual =
        qInstallMessageHandler([](QtMsgType type, const QMessageLogContext &context, const QString &text) {
            if (!text.contains("OpenType support missing"_L1)) usual(type, context, text);
        });
}

void loadFonts()
{
    dropKnownGaps();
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
