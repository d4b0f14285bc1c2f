#pragma once
#include <QJsonObject>
#include <QList>
#include <optional>

// The fields and files of a form, in their order:
//
//     FormData form{{"mobile_no", mobile}, {"otp", otp}};
//     form.addFile("profile_image", path);
class FormData {
public:
    struct Field {
        QString name;
        QJsonValue value; // sent as text; of a list or object each value by itself: payments[0][bill_id]
    };
    FormData() = default;
    FormData(std::initializer_list<Field> fields);
    explicit FormData(const QJsonObject &fields);

    void add(const QString &name, const QJsonValue &value);
    void addFile(const QString &name, const QString &path) { m_files.append({name, path}); }

    const QList<std::pair<QString, QString>> &fields() const { return m_fields; }
    std::optional<QByteArray> multipart(const QByteArray &boundary) const; // none: a file can't be read

private:
    QList<std::pair<QString, QString>> m_fields;
    QList<std::pair<QString, QString>> m_files; // name and path
};
