#pragma once
#include "core/pages/answer.h"
#include <QObject>

// Comes with the next signal. qCoro() is for those that come once: a second one in the same turn of the event
// loop would resume a wait that has ended.
//
//     while (loading()) co_await nextSignal(this, &ListLoader::stateChanged);
template <typename Object, typename Signal>
Answer nextSignal(Object *object, Signal signal)
{
    const Answer come;
    QObject::connect(object, signal, object, [come] { come.give(); }, Qt::SingleShotConnection);
    return come;
}
