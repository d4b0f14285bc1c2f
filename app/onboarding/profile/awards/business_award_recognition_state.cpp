#include "onboarding/profile/awards/business_award_recognition_state.h"
#include "core/pages/this_page.h"
#include "core/translation_provider.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "onboarding/profile/awards/award_store.h"
#include <QLocale>

BusinessAwardRecognitionState::BusinessAwardRecognitionState(QObject *parent)
    : QObject(parent),
      m_picker({.quality = 85, .tooLarge = [] { Util::showSnackBar(qsTr("awardphototoolarge")); }})
{
    for (const Award &award : awardStore::read(m_business))
        append(award);
    if (m_awards.count() == 0) append({});
    m_saved = m_awards.rows();
}

QVariantList BusinessAwardRecognitionState::months()
{
    return {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12};
}

QVariantList BusinessAwardRecognitionState::years()
{
    QVariantList years;
    for (int year = QDate::currentDate().year(); year >= 1900; --year)
        years.append(year);
    return years;
}

QString BusinessAwardRecognitionState::monthName(int month)
{
    return QLocale(translationProvider->currentLang()).standaloneMonthName(month);
}

void BusinessAwardRecognitionState::addNewAward()
{
    append({});
    markUnsaved();
}

void BusinessAwardRecognitionState::removeAward(int key)
{
    if (m_awards.indexOf(key) > 0) m_awards.remove(key);
    markUnsaved();
}

void BusinessAwardRecognitionState::setName(int key, const QString &name)
{
    change(key, [&](Award &award) { award.name = name; });
}

void BusinessAwardRecognitionState::setMonth(int key, int month)
{
    change(key, [&](Award &award) { award.month = month; });
}

void BusinessAwardRecognitionState::setYear(int key, int year)
{
    change(key, [&](Award &award) { award.year = year; });
}

void BusinessAwardRecognitionState::pickAwardImage(int key)
{
    m_picker.pick([this, key](const QString &file) {
        change(key, [&](Award &award) { award.images.append(file); });
        return false;
    });
}

void BusinessAwardRecognitionState::removeImage(int key, int index)
{
    change(key, [&](Award &award) {
        if (index >= 0 && index < award.images.size()) award.images.removeAt(index);
    });
}

void BusinessAwardRecognitionState::save()
{
    const std::optional<QList<Award>> kept = awardStore::write(m_business, m_awards.rows());
    if (!kept) return utils::showWarning(qsTr("awardsnotsaved"));
    m_saved = *kept;
    m_awards.replaceRows(m_saved);
    markUnsaved();
    Util::showSnackBar(qsTr("awardssaved"));
}

void BusinessAwardRecognitionState::clear()
{
    m_business = 0;
    ThisPage::close(this);
}

void BusinessAwardRecognitionState::append(Award award)
{
    award.key = ++m_lastKey;
    m_awards.append({award});
}

void BusinessAwardRecognitionState::change(int key, const std::function<void(Award &)> &how)
{
    m_awards.update(key, how);
    markUnsaved();
}

void BusinessAwardRecognitionState::markUnsaved()
{
    ThisPage::setUnsaved(this, m_awards.rows() != m_saved);
}
