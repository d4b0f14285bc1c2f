/*
 * Edits a private copy of the list's filter. apply() writes the copy back and reloads with the
 * chosen systems, reset() restores the default and reloads without them, and both then close the
 * page.
 */
#include "devices/filter/linked_filtter_state.h"
#include "core/pages/this_page.h"

using namespace Qt::StringLiterals;

void LinkedFiltterState::toggleOs(int code)
{
    QList<int> &chosen = m_filter.selectedOsCodes;
    // A chosen code is taken out; otherwise All and the single systems exclude each other. From
    // {0}, code 3 gives {3}, then 1 gives {3, 1}, then 0 gives {0} again.
    if (!chosen.removeOne(code)) {
        if (code == All || chosen.contains(All)) chosen.clear();
        chosen += code;
    }
    Q_EMIT changed();
}

void LinkedFiltterState::setActiveSince(int choice)
{
    m_filter.activeSince = choice;
    Q_EMIT changed();
}

QString LinkedFiltterState::getDeviceOsForApi() const
{
    static const QStringList names{u"all"_s, u"android"_s, u"ios"_s, u"windows"_s, u"macos"_s};
    QStringList chosen;
    // The enum's values index the names, so {3, 1} becomes "windows,android"; an empty choice asks
    // for "all".
    for (const int code : m_filter.selectedOsCodes)
        chosen += names.value(code);
    return chosen.isEmpty() ? names[All] : chosen.join(u',');
}

void LinkedFiltterState::apply()
{
    linkedDeviceList->applyFilter(m_filter);
    linkedDeviceList->getlinkeddevice(getDeviceOsForApi());
    ThisPage::close(this);
}

void LinkedFiltterState::reset()
{
    linkedDeviceList->resetFilter();
    linkedDeviceList->getlinkeddevice();
    ThisPage::close(this);
}
