#pragma once
#include "catalogue/form/typed_values.h"
#include "core/lists/object_list.h"
#include <QSet>
#include <span>

// Rows of a form that the server takes only as a whole list. A stored row has an "id".
class EntryList : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("It is made by its editor")
    Q_PROPERTY(QAbstractItemModel *entries READ entries CONSTANT) // each is an `entry`
    Q_PROPERTY(int count READ count NOTIFY changed)
    Q_PROPERTY(bool isFaulty READ isFaulty NOTIFY changed)
    Q_PROPERTY(bool isChanged READ isChanged NOTIFY changed)
    Q_PROPERTY(bool isFixed READ isFixed NOTIFY changed) // its rows can't be saved, and are only shown
public:
    explicit EntryList(QObject *parent) : QObject(parent) {}

    ObjectList *entries() { return &m_model; }
    const QList<TypedValues *> &rows() const { return m_rows; }
    int count() const { return int(m_rows.size()); }
    Q_INVOKABLE void removeRow(TypedValues *row);

    bool isFixed() const { return m_isFixed; }
    bool isFaulty() const;
    bool isChanged() const;
    bool holdsStored() const { return std::ranges::any_of(m_rows, &EntryList::isStored); }
    bool holdsInput() const; // a new row that nobody has typed in is none
    void doubt();            // a save got no answer: the server may have the new rows

Q_SIGNALS:
    void changed();
    void wantsKeyboard(TypedValues *row);

protected:
    void open(const QList<QVariantMap> &stored, bool isFixed);
    TypedValues *append(const QVariantMap &values);
    void check();
    virtual QVariantMap faultsOf(const TypedValues &row) const = 0;
    virtual QString nameKey() const = 0;              // under which a row has what no other may have
    virtual bool beginsRows() const { return false; } // by itself: an empty last one doesn't count
    bool endsEmpty() const;

    // What was changed here, laid over the rows that the server has now: what another till has added, changed
    // or taken away since the form was opened stays so.
    QList<QVariantMap> laidOver(const QList<QVariantMap> &present) const;
    virtual QVariantMap changesOf(const TypedValues &row) const { return row.changes(); }

private:
    static bool isStored(const TypedValues *row) { return row->values().contains(QStringLiteral("id")); }
    TypedValues *add(const QVariantMap &values);
    std::span<TypedValues *const> countedRows() const;
    int idAmong(const QList<QVariantMap> &present, const TypedValues *row) const;

    ObjectList m_model{"entry", this};
    QList<TypedValues *> m_rows;
    QSet<int> m_storedIds;
    bool m_isFixed = false;
    QMultiHash<const TypedValues *, QString> m_unansweredNames; // under which new rows have gone out
};
