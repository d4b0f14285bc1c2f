#pragma once
#include "catalogue/codes/product_code.h"

// The item code, or SKU. The server makes one when asked, and knows those of the user's other shops, too.
class ItemCode : public ProductCode {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("It is made by its product")
    Q_PROPERTY(bool isFree READ isFree NOTIFY stateChanged)
    Q_PROPERTY(bool isBeingMade READ isBeingMade NOTIFY stateChanged)
public:
    explicit ItemCode(TypedValues *product);

    Q_INVOKABLE void make() { generate(); }
    Q_INVOKABLE void check() { askWhetherFree(); }

    QString fault() const override;
    bool isFree() const { return m_checked.value(text(), false) && fault().isEmpty(); }
    bool isBeingMade() const { return m_isBeingMade; }

Q_SIGNALS:
    void stateChanged();

private:
    QCoro::Task<void> generate();
    QCoro::Task<void> askWhetherFree();

    QHash<QString, bool> m_checked; // and whether they are free
    bool m_isBeingMade = false;
};
