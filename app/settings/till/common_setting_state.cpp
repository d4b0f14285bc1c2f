/*
 * Keeps a working copy of the till's switches, which the constructor loads, togglePermission()
 * changes and save() writes back. Saving first loads the shared settings again and lays the
 * switches set here over them, so that changes from another device survive. The page closes once
 * the update has succeeded; otherwise it stays, with its changes.
 */
#include "settings/till/common_setting_state.h"
#include "business/add_busines_provider.h"
#include "business/common_provider.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include <QPointer>

namespace {
struct Words {
    const char *title = "", *effect = "";
};
} // namespace

static Words wordsFor(int id)
{
    // The table holds keys, not translations; callers translate at each call. An unknown id yields
    // the default Words, two empty strings.
    static const QHash<int, Words> known{
        {PosSettings::PrintKot, {QT_TR_NOOP("tillprintkot"), QT_TR_NOOP("tillprintkoteffect")}},
        {PosSettings::PrintBill, {QT_TR_NOOP("tillprintbill"), QT_TR_NOOP("tillprintbilleffect")}},
        {PosSettings::SendBill, {QT_TR_NOOP("tillsendbill"), QT_TR_NOOP("tillsendbilleffect")}},
        {PosSettings::AskForWalkIn, {QT_TR_NOOP("tillaskname"), QT_TR_NOOP("tillasknameeffect")}},
        {PosSettings::ShowTerms, {QT_TR_NOOP("tillshowterms"), QT_TR_NOOP("tillshowtermseffect")}},
        {PosSettings::RequestBill, {QT_TR_NOOP("tillrequestbill"), QT_TR_NOOP("tillrequestbilleffect")}},
        {PosSettings::DeleteFromKitchen, {QT_TR_NOOP("tillcancelsent"), QT_TR_NOOP("tillcancelsenteffect")}},
        {PosSettings::ShowGst, {QT_TR_NOOP("tillshowgst"), QT_TR_NOOP("tillshowgsteffect")}},
    };
    return known.value(id);
}

QString CommonSettingState::titleOf(int id) const
{
    return qsTr(wordsFor(id).title);
}

QString CommonSettingState::effectOf(int id) const
{
    return qsTr(wordsFor(id).effect);
}

CommonSettingState::CommonSettingState(QObject *parent) : QObject(parent)
{
    m_copy.getpossetting();
}

void CommonSettingState::togglePermission(int id, bool on)
{
    if (m_copy.isPermissionIdOn(id, on) == on) return;
    m_copy.model()->update(id, [on](PosSettingDatum &setting) { setting.turn(on); });
    // Switching twice leads back to the loaded value, so the second time takes the id out again.
    if (!m_toggled.remove(id)) m_toggled.insert(id);
    ThisPage::setUnsaved(this, !m_toggled.isEmpty());
}

QCoro::Task<void> CommonSettingState::save()
{
    if (m_copy.rows().isEmpty()) co_return;
    const QPointer self = this;
    const Loading loading = dialogs::showLoading();
    PosSettings *stored = tillSettings->posSettings();
    const bool isRead = co_await stored->load(); // another device may have switched some since
    if (!isRead) Util::showSnackBar(stored->failure());
    if (!self || !isRead) co_return;

    // Ids stay in m_sent after a failed save. A switch that was sent and then set back has left
    // m_toggled, yet it is written again, in case the first attempt was stored.
    m_sent += m_toggled;
    QList<PosSettingDatum> settings = stored->rows().isEmpty() ? m_copy.rows() : stored->rows();
    for (PosSettingDatum &setting : settings)
        if (m_sent.contains(setting.permissionId))
            setting.turn(m_copy.isPermissionIdOn(setting.permissionId));
    const bool isSaved = co_await stored->pos_settingsupdate(business->id(), settings);
    if (isSaved && self) ThisPage::close(this);
}
