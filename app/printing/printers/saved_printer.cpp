#include "printing/printers/saved_printer.h"
#include "core/translation_service.h"
#include "printing/printers/value_text.h"
#include <QJsonObject>

using namespace Qt::StringLiterals;

static QString numberText(std::optional<int> value)
{
    return value ? QString::number(*value) : u"null"_s;
}

SavedPrinter SavedPrinter::onNetwork(const QString &name, const QString &ip)
{
    SavedPrinter printer;
    printer.id = u"wifi:"_s + (ip.isNull() ? u"null"_s : ip);
    printer.name = name;
    printer.type = printerType::wifi;
    printer.ip = ip;
    return printer;
}

SavedPrinter SavedPrinter::installed(const QString &sysName)
{
    SavedPrinter printer;
    printer.id = sysName.isNull() ? u"usb:null:null"_s : u"usb:win:"_s + sysName;
    printer.name = printer.sysName = sysName;
    printer.type = printerType::usb;
    return printer;
}

SavedPrinter SavedPrinter::paired(const QString &name, const QString &mac)
{
    SavedPrinter printer;
    printer.id = u"bluetooth:"_s + (mac.isNull() ? u"null"_s : mac);
    printer.name = name;
    printer.type = printerType::bluetooth;
    printer.mac = mac;
    return printer;
}

SavedPrinter SavedPrinter::regular()
{
    SavedPrinter printer;
    printer.id = u"regular:null"_s;
    printer.name = qsTr("pdfprinter");
    printer.type = printerType::regular;
    return printer;
}

std::optional<SavedPrinter> SavedPrinter::fromJson(const QJsonValue &stored)
{
    bool isReadable = stored[u"id"].isString() && stored[u"name"].isString() && stored[u"type"].isString();
    const auto isSet = [&](QStringView key) { return !stored[key].isNull() && !stored[key].isUndefined(); };
    const auto text = [&](QStringView key) {
        isReadable &= !isSet(key) || stored[key].isString();
        return stored[key].toString();
    };
    const auto number = [&](QStringView key) {
        isReadable &= !isSet(key) || stored[key] == QJsonValue(stored[key].toInt());
        return isSet(key) ? std::optional(stored[key].toInt()) : std::nullopt;
    };
    SavedPrinter printer{text(u"id"), text(u"name"),       text(u"type"),        text(u"mac"),
                         text(u"ip"), number(u"vendorId"), number(u"productId"), text(u"sysName")};
    printer.roll = rollOf(text(u"paperSize"));
    return isReadable ? std::optional(printer) : std::nullopt;
}

// Written by hand, for a QJsonObject would sort the keys.
QString SavedPrinter::toJson() const
{
    const auto text = [](const QString &value) { return valueText(value.isNull() ? QJsonValue() : value); };
    return uR"({"id":%1,"name":%2,"type":%3,"mac":%4,"ip":%5,)"
           R"("vendorId":%6,"productId":%7,"sysName":%8,"paperSize":%9})"_s.arg(
               valueText(id), valueText(name), valueText(type), text(mac), text(ip), numberText(vendorId),
               numberText(productId), text(sysName), valueText(paperSizeOf(roll)));
}

QString SavedPrinter::printerSubtitle() const
{
    if (type != printerType::usb) return address();
    if (!sysName.isNull()) return sysName;
    return u"USB • %1:%2"_s.arg(numberText(vendorId), numberText(productId));
}

QString SavedPrinter::printerIcon() const
{
    if (type == printerType::regular) return u"print"_s;
    return type == printerType::bluetooth || type == printerType::usb ? type : printerType::wifi;
}

QVariantList forScreen(const QList<SavedPrinter> &printers)
{
    QVariantList values;
    for (const SavedPrinter &printer : printers)
        values += QVariant::fromValue(printer);
    return values;
}
