#pragma once
#include <QDateTime>
#include <QString>

namespace utils {
QString formatDateTime(const QDateTime &time); // today's hour, "Yesterday", a weekday or a date
}

namespace TimeFormatExtension {
QString toAMPM(const QString &time); // "13:05:00" as "1:05 pm"; another text as it is
}

namespace StringCasingExtension {
QString toCapitalized(const QString &text); // "GST" as "Gst"
QString toTitleCase(const QString &text);   // "asha  VERMA" as "Asha Verma"
} // namespace StringCasingExtension

namespace TransactionTypeExtension {
QString transactionType(int type); // the heading of a printed bill
}

namespace abc {
QString strFormattedSize(qint64 bytes); // "1.50 KB"
}
