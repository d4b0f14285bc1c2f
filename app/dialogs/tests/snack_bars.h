#pragma once
#include "dialogs/messages.h"

// The snack bars that wait, which are gone afterwards.
inline QStringList takeSnackBars()
{
    QStringList texts;
    for (; messages->snackBar().duration; messages->nextSnackBar())
        texts += messages->snackBar().text;
    return texts;
}
