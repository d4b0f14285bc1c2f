#pragma once
#include "catalogue/form/product_record.h"
#include "server/form_data.h"
#include <QTemporaryDir>

// The pictures of a product: those on the server, then those that were added here.
class ProductPictures : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("They are made by their editor")
    Q_PROPERTY(QVariantList shown READ shown NOTIFY changed) // {image, file}, as a Picture takes them
public:
    explicit ProductPictures(QObject *parent) : QObject(parent) {}

    void open(const ProductRecord &record);
    QVariantList shown() const;
    Q_INVOKABLE void pick() { addPicked(); }
    Q_INVOKABLE void search(const QString &name) { addFound(name); }
    Q_INVOKABLE void remove(int index);

    bool isChanged() const { return !m_files.isEmpty() || !m_removed.isEmpty(); }
    const QStringList &files() const { return m_files; } // that were added here
    void addTo(FormData &form) const;

Q_SIGNALS:
    void changed();

private:
    QCoro::Task<void> addPicked();
    QCoro::Task<void> addFound(QString name);
    void add(const QStringList &files);

    QString m_thumbnail;
    QStringList m_stored;
    QStringList m_removed;
    QStringList m_files;
    std::optional<QTemporaryDir> m_downloads;
};
