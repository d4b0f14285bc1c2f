#pragma once
#include "stock/stock_list.h"
#include <QJsonDocument>

// A small shop of every kind of goods, put into the stock list without a server.
namespace goods {
enum Product { Biscuits = 1, Loose, Juice, Phone, Tablet };
enum Unit { Piece = 1, Box, Pack, Crate };
enum BatchId { Priced = 1, Plain, Expired, Oversold, Unpriced };

inline void fillStock()
{
    const QJsonDocument records = QJsonDocument::fromJson(R"([
      {"stock_id": 1, "product_name": "Biscuits", "sale_price": 11, "purchase_price": 45, "units": [
        {"unit_id": 2, "unit_short_name": "Box", "conversion_qty": 48, "sale_price": 460, "purchase_price": 400},
        {"unit_id": 1, "unit_short_name": "Pc", "is_base": 1, "sale_price": 10, "purchase_price": 8},
        {"unit_id": 3, "unit_short_name": "Pack", "conversion_qty": 0},
        {"unit_id": 4, "unit_short_name": "Crate", "conversion_qty": 96, "purchase_price": 0}]},
      {"stock_id": 2, "product_name": "Loose", "sale_price": 99.5, "purchase_price": 70, "unit_type": "kg"},
      {"stock_id": 3, "product_name": "Juice", "sale_price": 11, "purchase_price": 7, "tracking_type": "batch",
       "units": [
        {"unit_id": 1, "unit_name": "Piece", "unit_short_name": "Pc", "is_base": 1},
        {"unit_id": 2, "unit_name": "Box", "unit_short_name": "Box", "conversion_qty": 12, "purchase_price": 75},
        {"unit_id": 3, "unit_name": "Pack", "unit_short_name": "Pack", "conversion_qty": 10},
        {"unit_id": 4, "unit_name": "Crate", "unit_short_name": "Crate", "conversion_qty": 48}],
       "batches": [
        {"batch_id": 1, "batch_number": "B1", "qty_remaining": 25, "sale_price": 50, "purchase_price": 40,
         "mrp": 55, "expiry_date": "2031-05-01",
         "unit_pricing": [{"unit_id": 2, "sale_price": 90, "purchase_price": 60, "mrp": 99}]},
        {"batch_id": 2, "batch_number": "B2", "qty_remaining": 40, "sale_price": 10, "purchase_price": 6,
         "expiry_date": "2030-01-01", "is_expiring_soon": 1},
        {"batch_id": 3, "batch_number": "B3", "qty_remaining": 9, "sale_price": 10, "is_expired": 1,
         "expiry_date": "2020-01-01"},
        {"batch_id": 4, "batch_number": "B4", "qty_remaining": -3, "sale_price": 10},
        {"batch_id": 5, "batch_number": "B5", "qty_remaining": 0, "expiry_date": "2032-01-01"}]},
      {"stock_id": 4, "product_name": "Phone", "sale_price": 118, "purchase_price": 100,
       "tracking_type": "imei_serial", "imei": [
        {"id": 11, "imei_number": "A1"}, {"id": 12, "imei_number": "A2"},
        {"id": 13, "imei_number": "GONE", "status": "sold"}]},
      {"stock_id": 5, "product_name": "Tablet", "sale_price": 500, "tracking_type": "imei_serial",
       "imei": [{"id": 21, "imei_number": "T1"}]}])");
    stock->model()->replaceRows(reading::value<QList<StockListDatum>>(records.array()));
}
} // namespace goods
