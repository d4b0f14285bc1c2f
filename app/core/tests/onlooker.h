/*
 * Rebuilds a model's names from its signals alone and logs each signal as a short text. If the
 * model announces something other than what it did, names drifts away from the model's real
 * content, and a test can see it. Full reads happen only at the start and after a reset.
 */
#pragma once
#include <QAbstractItemModelTester>
#include <QStringList>

// Knows the names in a model only from what the model tells, as a screen does.
class Onlooker : public QObject {
public:
    QStringList names;
    QStringList told; // "+2..4" came, "-2..4" went, ">2..4" moved, "*2..4" changed, "reset"

    explicit Onlooker(QAbstractItemModel *model) : m_model(model)
    {
        using Model = QAbstractItemModel;
        using Index = const QModelIndex &;
        connect(model, &Model::rowsInserted, this, [this](Index, int first, int last) {
            // Makes room with empty names first; read() then fills just these places.
            names.insert(first, last - first + 1, {});
            read(first, last);
            note('+', first, last);
        });
        connect(model, &Model::rowsRemoved, this, [this](Index, int first, int last) {
            names.remove(first, last - first + 1);
            note('-', first, last);
        });
        connect(model, &Model::rowsMoved, this, [this](Index, int first, int last, Index, int before) {
            // The target is numbered as before the move. Moving down, the row at first is taken
            // each time, since the rest closes up: rows 0..1 of A B C D before 3 give B C A D,
            // then C A B D.
            for (int done = 0; done <= last - first; ++done)
                before < first ? names.move(first + done, before + done) : names.move(first, before - 1);
            note('>', first, last);
        });
        connect(model, &Model::dataChanged, this, [this](Index first, Index last) {
            read(first.row(), last.row());
            note('*', first.row(), last.row());
        });
        connect(model, &Model::modelReset, this, [this] {
            readAll();
            told += QStringLiteral("reset");
        });
        readAll();
        // Checks the model's own consistency on its signals and fails the running test.
        new QAbstractItemModelTester(model, QAbstractItemModelTester::FailureReportingMode::QtTest, this);
    }

private:
    void readAll()
    {
        names.resize(m_model->rowCount());
        // An empty model reads 0 to -1, which is no row.
        read(0, m_model->rowCount() - 1);
    }
    void read(int first, int last)
    {
        const int role = m_model->roleNames().key("name", Qt::DisplayRole);
        for (int row = first; row <= last; ++row)
            names[row] = m_model->index(row, 0).data(role).toString();
    }
    void note(char what, int first, int last) { told += QString::asprintf("%c%d..%d", what, first, last); }

    QAbstractItemModel *m_model;
};
