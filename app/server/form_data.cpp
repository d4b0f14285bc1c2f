#include "server/form_data.h"
#include "server/record.h"
#include <QFile>
#include <QFileInfo>
#include <QMimeDatabase>

using namespace Qt::StringLiterals;

FormData::FormData(std::initializer_list<Field> fields)
{
    for (const Field &field : fields)
        add(field.name, field.value);
}

FormData::FormData(const QJsonObject &fields)
{
    for (auto i = fields.begin(); i != fields.end(); ++i)
        add(i.key(), i.value());
}

void FormData::add(const QString &name, const QJsonValue &value)
{
    if (value.isArray()) {
        const QJsonArray array = value.toArray();
        for (qsizetype i = 0; i < array.size(); ++i)
            add(u"%1[%2]"_s.arg(name).arg(i), array.at(i));
    } else if (value.isObject()) {
        const QJsonObject object = value.toObject();
        for (auto i = object.begin(); i != object.end(); ++i)
            add(name + u'[' + i.key() + u']', i.value());
    } else {
        QString text = value.toString(); // whole: the limit for texts that are read is none for ours
        if (value.isBool()) text = value.toBool() ? u"true"_s : u"false"_s;
        if (value.isDouble()) reading::read(value, text);
        m_fields.append({name, text});
    }
}

static QByteArray quoted(const QString &name)
{
    QByteArray bytes = name.toUtf8();
    return '"' + bytes.replace('"', "%22").replace('\r', "%0D").replace('\n', "%0A") + '"';
}

std::optional<QByteArray> FormData::multipart(const QByteArray &boundary) const
{
    QByteArray form;
    const QByteArray begin = "--" + boundary + "\r\ncontent-disposition: form-data; name=";
    for (const auto &[name, value] : m_fields)
        form += begin + quoted(name) + "\r\n\r\n" + value.toUtf8() + "\r\n";
    for (const auto &[name, path] : m_files) {
        QFile file(path);
        if (!file.open(QIODevice::ReadOnly)) return std::nullopt;
        const QByteArray type = QMimeDatabase().mimeTypeForFile(path).name().toLatin1();
        form += begin + quoted(name) + "; filename=" + quoted(QFileInfo(path).fileName()) +
                "\r\ncontent-type: " + type + "\r\n\r\n" + file.readAll() + "\r\n";
    }
    return form + "--" + boundary + "--\r\n";
}
