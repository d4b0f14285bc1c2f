#include "core/invitation.h"
#include "core/deployment.h"
#include <QUrl>

using namespace Qt::StringLiterals;

static constexpr auto introduction = u8R"(🌟 Join me on *Quorvan* — One App for Everything! 🌟

The only app your business and personal life needs. Chat, call, manage finances, sell products & grow — all in one secure platform.

✨ Everything in One App:

*💬 Communication Suite*
• Private & Group Chat
• HD Audio & 4K Video Calls
• Screen Sharing & Live Meetings

*💼 Smart Business Tools*
• GST-Compliant Invoice & Billing
• Digital Tessam Book (Khata / Ledger)
• Udhar Management & Automated Reminders
• Inventory Management
• Marketplace & Digital Storefront

*🚀 Advanced Modules*
• Dynamic Business Profile & Digital Card
• CRM & Lead Management
• Team Collaboration & File Sharing
• AI-Powered CRM
• Real-time Cloud Sync (Mobile + Web)

*🔒 Security & Reach*
• Available on Android, iOS, Web & Desktop
• Trusted by 10,000+ businesses across India & Global

)";

static constexpr auto closing = u8R"(
One App. Many Solutions.  
From daily chats to full business management — *Quorvan does it all*.

Made for Individuals, Families & Businesses.

)";

QString Appconst::invite(const QString &referralCode)
{
    QString offer = u"👉 Download Quorvan Now:\n"_s + Deployment::text(u"downloadPage"_s);
    if (!referralCode.isEmpty())
        offer = u"🎁 *Use my referral code: "_s + referralCode + u"*\n\n"_s + offer + u"?ref="_s +
                QString::fromLatin1(QUrl::toPercentEncoding(referralCode));
    return QString::fromUtf8(introduction) + offer + u'\n' + QString::fromUtf8(closing);
}
