#pragma once
#include <QString>

// Qt takes "192.168.1" for 192.168.0.1 and "192.168.1.050" for 192.168.1.40, and would send the bill there.
// So what was typed or stored goes through one of these. Empty: it is no such thing.
namespace printerAddress {
QString ip(const QString &text);   // four decimal numbers
QString host(const QString &text); // those, or a name
} // namespace printerAddress
