#include "cart/draft/draft_lock.h"
#include <QPointer>

DraftLock::Hold DraftLock::hold()
{
    if (++m_holds == 1) Q_EMIT changed();
    return Hold(this, [self = QPointer(this)](void *) {
        if (self && --self->m_holds == 0) Q_EMIT self->changed();
    });
}
