#pragma once
#include "catalogue/batches/batches.h"
#include "catalogue/form/product_form_state.h"

// Edits the batches of a product and nothing else. Its page answers with the saved StockListDatum.
class BatchEditor : public ProductFormState {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Batches *batches READ batches CONSTANT)
public:
    explicit BatchEditor(QObject *parent = nullptr);

    Batches *batches() { return &m_batches; }

private:
    void fill(const ProductRecord &record) override { m_batches.open(record); }
    QCoro::Task<void> save() override;

    Batches m_batches{this};
};
