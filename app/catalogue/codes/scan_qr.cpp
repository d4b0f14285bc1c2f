#include "catalogue/codes/scan_qr.h"
#include "navigation/root_navigator.h"

using namespace Qt::StringLiterals;

QCoro::Task<QString> scanQR()
{
    const QVariant answer = co_await rootNavigator->push(u"QRScannerScreen"_s, {{u"onGoods"_s, true}});
    const QString code = answer.toString().trimmed();
    co_return code == u"-1" ? QString() : code;
}

QCoro::Task<bool> scanInto(QPointer<TypedValues> typed, QString key)
{
    const QString code = co_await scanQR();
    if (!typed || code.isEmpty()) co_return false;
    typed->set(key, code);
    co_return true;
}
