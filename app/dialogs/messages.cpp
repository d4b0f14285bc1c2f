#include "dialogs/messages.h"

// An empty text says that there is nothing to tell.
void Messages::say(const QString &text, Kind kind, const QString &about)
{
    if (!text.isEmpty()) Q_EMIT toast(text, kind, about);
}

void Messages::showSnackBar(const QString &text, const QString &colour, int duration)
{
    if (text.isEmpty()) return;
    m_snackBars.append({text, colour, duration});
    if (m_snackBars.size() == 1) Q_EMIT snackBarChanged();
}

void Messages::replaceSnackBar(const QString &text, const QString &colour, int duration)
{
    if (text.isEmpty()) return;
    if (!m_snackBars.isEmpty()) m_snackBars.removeFirst();
    m_snackBars.prepend({text, colour, duration});
    Q_EMIT snackBarChanged();
}

void Messages::nextSnackBar()
{
    if (m_snackBars.isEmpty()) return;
    m_snackBars.removeFirst();
    Q_EMIT snackBarChanged();
}

void utils::showWarning(const QString &text, const QString &about)
{
    messages->showWarning(text, about);
}

void utils::showsuccess(const QString &text)
{
    messages->showsuccess(text);
}

void utils::showToast(const QString &text)
{
    messages->showToast(text);
}

void utils::showSnackBar(const QString &text, const QString &colour)
{
    messages->showSnackBar(text, colour);
}

void utils::handleApiError(const QString &text)
{
    showSnackBar(text, QStringLiteral("#FF0000"));
}

void Util::showSnackBar(const QString &text, const QString &colour)
{
    messages->replaceSnackBar(text, colour);
}
