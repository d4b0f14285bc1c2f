#include "paper/escpos/roll.h"

Roll rollOf(const QString &paperSize)
{
    return paperSize.contains(u'2') || paperSize.contains(u"58") ? Roll::Mm58 : Roll::Mm80;
}
