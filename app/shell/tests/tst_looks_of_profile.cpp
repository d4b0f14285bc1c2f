#include "onboarding/profile/wizard/business_provider.h"
#include "shell/tests/looks.h"
#include "testing/testing.h"

// The business profile: the steps of its wizard, which no way leads to, and what they open.
class LooksOfProfileTest : public QObject {
    Q_OBJECT
    Looks m_looks;

    static QStringList step(int number)
    {
        return QStringList{"open BusinessCreate"} + QStringList(number, "click next");
    }

private Q_SLOTS:
    void pages_data()
    {
        Looks::tell({
            {"BusinessCreate", step(0), "wizardbasics"},
            {"BusineesContactAdd", step(1), "wizardcontacts"},
            {"BusinessMaps", step(2), "wizardmap"},
            {"BusinessContactDetails", step(3), "wizardworktime"},
            {"EditBusinessCategories", step(4), "wizardcategories"},
            {"BusinessPhotoVideo", step(5), "wizardphotos"},
            {"BusinessSocialMedia", step(6), "wizardsocialmedia"},
            {"BusinessInfo", step(7), "wizardinfo"},
            {"BusinessAwardRecognition", step(7) + QStringList{"click awards"}, "awardsintro"},
            {"BusinessOffers", {"open BusinessOffers"}, "sampleoffer"},
            {"BusinessAddoffer", {"open BusinessOffers", "click addoffer"}, "offertitle"},
            {"DatePicker", {"open BusinessAddoffer", "click offerdate"}, "pickadate"},
            {"TimePicker", {"open BusinessAddoffer", "click offertime"}, "pickatime"},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup()
    {
        m_looks.goHome();
        businessProvider->reset(); // it remembers its step
    }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfProfileTest)
#include "tst_looks_of_profile.moc"
