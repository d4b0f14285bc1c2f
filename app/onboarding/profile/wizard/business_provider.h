#pragma once
#include "core/provider.h"

// A step of the business profile.
struct BusinessPages {
    Q_GADGET
    QML_VALUE_TYPE(businessPages)
    Q_PROPERTY(QString pageName MEMBER pageName CONSTANT)
    Q_PROPERTY(QString page MEMBER page CONSTANT)
public:
    QString pageName; // the key of its title
    QString page;     // the name by which it opens
};

class BusinessProvider;
inline constexpr Provider<BusinessProvider> businessProvider;

// What outlives a page of the profile wizard: the step, and the name of the first contact.
class BusinessProvider : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(int pageCount READ pageCount CONSTANT)
    Q_PROPERTY(int currentPage READ currentPage NOTIFY currentPageChanged)
    Q_PROPERTY(BusinessPages current READ current NOTIFY currentPageChanged)
    Q_PROPERTY(QString firstContactName MEMBER m_firstContactName NOTIFY firstContactNameChanged)
public:
    QUORVAN_PROVIDED(BusinessProvider, businessProvider)

    static const QList<BusinessPages> &businessPages();
    static int pageCount() { return int(businessPages().size()); }

    int currentPage() const { return m_currentPage; }
    BusinessPages current() const { return businessPages()[m_currentPage]; }
    Q_INVOKABLE void change_page_set(int page); // beyond the ends nothing happens

    void reset(); // the session has ended

Q_SIGNALS:
    void currentPageChanged();
    void firstContactNameChanged();

private:
    BusinessProvider() = default;

    int m_currentPage = 0;
    QString m_firstContactName;
};
