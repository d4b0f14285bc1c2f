/*
 * Asks for the adapter and its state at the start and whenever the application becomes active,
 * then publishes both answers together.
 */
#include "printing/settings/bluetooth_adapter.h"
#include "printing/jobs/bluetooth.h"
#include <QGuiApplication>
#include <QPointer>

BluetoothAdapter::BluetoothAdapter(QObject *parent) : QObject(parent)
{
    connect(qGuiApp, &QGuiApplication::applicationStateChanged, this, [this](Qt::ApplicationState state) {
        if (state == Qt::ApplicationActive) look();
    });
    look();
}

QCoro::Task<void> BluetoothAdapter::look()
{
    const QPointer self = this;
    const bool isThere = co_await bluetooth::hasAdapter();
    // Without an adapter the second question is skipped, so isOn implies isThere.
    const bool isOn = isThere && co_await bluetooth::isBtEnabled();
    if (!self) co_return;
    m_isThere = isThere;
    m_isOn = isOn;
    Q_EMIT changed();
}
