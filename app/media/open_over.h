#pragma once
#include "core/pages/answer.h"

// Opens a page in front of the one that `from` lies in, wherever that is: a sheet covers the window's pages,
// and those the main screen's. With useNavigator it is never a page of the main screen.
Answer openOver(const QObject *from, bool useNavigator, const QString &name,
                const QVariantMap &properties = {});
