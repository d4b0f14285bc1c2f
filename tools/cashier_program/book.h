#pragma once
#include <QMap>
#include <QStringList>

struct Bill;

// A row of the file `goods`: something that the shop has, by the name that deeds and the book have for it.
struct Good {
    QString name, code, search, unit;

    static const Good *find(const QString &name);                 // null: none
    static QString nameOf(int stockId, const QString &unit = {}); // without a unit, in the first one
    bool isOf(int stockId) const;                                 // in whatever unit
    double price(const QString &kind) const;                      // of a basket of that kind
};

// What somebody takes along and pays, as he wanted it or as the server has it.
struct Basket {
    QString kind; // "sale", "table", "purchase" or "return"
    QMap<QString, int> goods;
    int party = 0; // 0: a walk-in customer
    bool isOnAccount = false;
    double total = 0;

    static Basket of(const Bill &bill);
    bool operator==(const Basket &other) const;
    QString text() const;
};

// What the customers wanted, as the deeds tell it: "eggs+3", "eggs=2", "price of eggs=9", "discount=5" (in
// percent), "party=2", "received=5000", and in the end the kind of their basket. "-" is nothing.
class Book {
public:
    struct Customer {
        Basket wanted;
        QMap<QString, int> prices; // that were changed for him
        int discount = 0;
        int received = 0;
        QStringList told;

        void reckon(); // what he has to pay
        // In words about each good that differs, or that the bill was not saved if there is none.
        bool isToldOf(const Basket &billed) const;
    };

    void write(const QString &entry);
    void hear(const QString &words);
    // By the last customer with these goods on his bill, which may have been closed before others.
    int wanted(const QString &good, const QStringList &billed) const;
    QList<Customer> customers() const; // those who have taken anything

private:
    QList<Customer> m_customers{{}}; // the last one is being served
};
