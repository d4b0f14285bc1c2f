#pragma once
#include "reports/blocks/report_block.h"

struct PurchaseReportData;
struct SaleReportData;
struct SaleReturnReportData;

// Each report from top to bottom. Order and length of the lists are the server's; a part may have no blocks.
ReportBody saleReportBody(const SaleReportData &report);
ReportBody purchaseReportBody(const PurchaseReportData &report);
ReportBody saleReturnReportBody(const SaleReturnReportData &report);
