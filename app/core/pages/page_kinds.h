#pragma once
#include <QObject>
#include <QQmlEngine>

// What pages tell each other about the kind of page or picker that they want. In QML: PageType.POS.
namespace PageTypes {
Q_NAMESPACE
QML_NAMED_ELEMENT(PageType)
enum class PageType { POS, SalesInvoice, PurchaseInvoice, SaleReport, PurchaseReport, SaleReturnReport };
Q_ENUM_NS(PageType)
} // namespace PageTypes

namespace PageNames {
Q_NAMESPACE
QML_NAMED_ELEMENT(PageName)
enum class PageName { chat, BusinessAdd, BusinessCategory, BusinessEdit };
Q_ENUM_NS(PageName)
} // namespace PageNames

using PageNames::PageName;
using PageTypes::PageType;
