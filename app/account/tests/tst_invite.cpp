#include "account/invite.h"
#include "core/storage/pref_utils.h"
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QClipboard>
#include <QGuiApplication>

using namespace Qt::StringLiterals;

class InviteTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void passesTheReferralCodeOn()
    {
        TestWindow window;
        PrefUtils::setreferralcode(u"AB12"_s);
        utils::Qeltshare();
        QTRY_VERIFY(window.find(u"Copy text"_s));
        const auto isCopied = [] { return QGuiApplication::clipboard()->text().contains(u"?ref=AB12"); };
        QTRY_VERIFY(isCopied() || (window.click(u"Copy text"_s) && isCopied()));
    }
};

QUORVAN_TEST(InviteTest)
#include "tst_invite.moc"
