#include "dialogs/top_sheet.h"
#include "dialogs/dialogs.h"

const OpenPage *topSheet()
{
    const ObjectList *sheets = openDialogs->sheets();
    const int count = sheets->rowCount();
    return count > 0 ? sheets->index(count - 1).data(Qt::UserRole).value<OpenPage *>() : nullptr;
}
