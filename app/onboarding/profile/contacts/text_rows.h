#pragma once
#include <QStringListModel>
#include <QtQml/qqmlregistration.h>

// What stands in a row of like fields. A delegate asks for `display`.
class TextRows : public QStringListModel {
    Q_OBJECT
    QML_ANONYMOUS
public:
    using QStringListModel::QStringListModel;

    Q_INVOKABLE void setText(int row, const QString &text) { setData(index(row), text); }
    void append() { insertRow(rowCount()); }
};
