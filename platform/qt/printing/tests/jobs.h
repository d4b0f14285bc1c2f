/*
 * Gives the tests repeatable job bytes and a look at which libraries this process has loaded.
 */
#pragma once
#include <QFile>
#include <QRandomGenerator>

inline constexpr qsizetype largeJob = 8 << 20; // more than the system's buffers hold

inline QByteArray someBytes(qsizetype size)
{
    QByteArray bytes(size, Qt::Uninitialized);
    // Fills whole 32-bit words, 500 for 2000 bytes, so the size must be a multiple of four.
    QRandomGenerator(7).fillRange(reinterpret_cast<quint32 *>(bytes.data()), size / 4);
    return bytes;
}

inline bool isLoaded(const char *library)
{
    QFile maps(QStringLiteral("/proc/self/maps"));
    return maps.open(QFile::ReadOnly) && maps.readAll().contains(library);
}
