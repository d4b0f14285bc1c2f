#include "settings/till/common_setting_state.h"
#include "business/add_busines_provider.h"
#include "business/common_provider.h"
#include "core/pages/this_page.h"
#include <QPointer>

CommonSettingState::CommonSettingState(QObject *parent) : QObject(parent)
{
    m_copy.getpossetting();
}

void CommonSettingState::togglePermission(int id, bool on)
{
    if (m_copy.isPermissionIdOn(id, on) == on) return;
    m_copy.model()->update(id, [on](PosSettingDatum &setting) { setting.turn(on); });
    if (!m_toggled.remove(id)) m_toggled.insert(id);
    ThisPage::setUnsaved(this, !m_toggled.isEmpty());
}

QCoro::Task<void> CommonSettingState::save()
{
    if (m_copy.rows().isEmpty()) co_return;
    const QPointer self = this;
    const bool isSaved =
        co_await tillSettings->posSettings()->pos_settingsupdate(business->id(), m_copy.rows());
    if (isSaved && self) ThisPage::close(this);
}
