#pragma once
#include "paper/escpos/roll.h"
#include <QJsonValue>
#include <QVariant>
#include <QtQml/qqmlregistration.h>

// How a printer is reached, in the words that are stored.
namespace printerType {
inline const QString wifi = QStringLiteral("wifi");       // port 9100
inline const QString usb = QStringLiteral("usb");         // installed on this computer
inline const QString regular = QStringLiteral("regular"); // the system's print dialog
inline const QString bluetooth = QStringLiteral("bluetooth");
} // namespace printerType

// A printer that is saved on this device, or has been found and could be. A null text is one that is not set.
struct SavedPrinter {
    Q_GADGET
    QML_VALUE_TYPE(savedPrinter)
    Q_PROPERTY(QString id MEMBER id CONSTANT)
    Q_PROPERTY(QString name MEMBER name CONSTANT)
    Q_PROPERTY(QString type MEMBER type CONSTANT)
    Q_PROPERTY(QString address READ address CONSTANT)
    Q_PROPERTY(QString subtitle READ printerSubtitle CONSTANT)
    Q_PROPERTY(QString icon READ printerIcon CONSTANT)
    Q_PROPERTY(bool hasRoll READ hasRoll CONSTANT)
    Q_PROPERTY(int rollWidth READ rollWidth CONSTANT)
public:
    QString id;
    QString name;
    QString type;
    QString mac;
    QString ip;
    std::optional<int> vendorId;
    std::optional<int> productId;
    QString sysName; // in the system's spooler
    std::optional<Roll> roll = Roll::Mm80;

    // With the id that follows from type and address: one printer is saved once, whatever it is called.
    static SavedPrinter onNetwork(const QString &name, const QString &ip);
    static SavedPrinter installed(const QString &sysName);
    static SavedPrinter paired(const QString &name, const QString &mac);
    static SavedPrinter regular(); // the system's print dialog, which is there without being saved

    static std::optional<SavedPrinter> fromJson(const QJsonValue &stored);
    QString toJson() const;

    QString address() const { return type == printerType::bluetooth ? mac : ip; }
    QString printerSubtitle() const;
    QString printerIcon() const;
    bool hasRoll() const { return type != printerType::regular; }    // it is a receipt printer
    int rollWidth() const { return int(roll.value_or(Roll::Mm80)); } // in mm

    bool operator==(const SavedPrinter &) const = default;
};

QVariantList forScreen(const QList<SavedPrinter> &printers);
