#pragma once
#include <QIODevice>
#include <algorithm>

// The body of a request. It can't be rewound, which keeps Qt from sending the request again on its own when
// the connection drops: a bill would be saved twice.
class SentOnce : public QIODevice {
    Q_OBJECT
public:
    explicit SentOnce(const QByteArray &bytes) : m_bytes(bytes) { open(ReadOnly | Unbuffered); }

    bool isSequential() const override { return true; }
    bool seek(qint64) override { return false; }
    bool atEnd() const override { return m_taken == m_bytes.size(); }
    qint64 bytesAvailable() const override { return m_bytes.size() - m_taken; }
    bool hasBegun() const { return m_taken > 0; }

protected:
    qint64 readData(char *data, qint64 size) override
    {
        if (atEnd()) return -1;
        size = std::min(size, bytesAvailable());
        std::copy_n(m_bytes.constData() + m_taken, size, data);
        m_taken += size;
        return size;
    }
    qint64 writeData(const char *, qint64) override { return -1; }

private:
    const QByteArray m_bytes;
    qint64 m_taken = 0;
};
