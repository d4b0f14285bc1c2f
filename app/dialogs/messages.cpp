#include "dialogs/messages.h"

void utils::showWarning(const QString &text)
{
    Q_EMIT messages->toast(text, Messages::Warning);
}

void utils::showsuccess(const QString &text)
{
    Q_EMIT messages->toast(text, Messages::Success);
}

void utils::showToast(const QString &text)
{
    Q_EMIT messages->toast(text, Messages::Plain);
}

void utils::showSnackBar(const QString &text, const QString &colour)
{
    Q_EMIT messages->snackBar(text, colour);
}

void utils::handleApiError(const QString &text)
{
    showSnackBar(text, QStringLiteral("#FF0000"));
}
