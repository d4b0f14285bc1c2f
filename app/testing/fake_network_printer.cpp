#include "testing/fake_network_printer.h"
#include "platform/platform_services.h"
#include <QRandomGenerator>
#include <QTcpSocket>

using namespace Qt::StringLiterals;

TestNetwork::TestNetwork()
{
    QRandomGenerator &random = *QRandomGenerator::global();
    for (int attempt = 0; !m_claim.isListening(); ++attempt) {
        if (attempt == 100) qFatal("no loopback network: %s", qPrintable(m_claim.errorString()));
        m_prefix = u"127.%1.%2."_s.arg(random.bounded(1, 255)).arg(random.bounded(256));
        m_claim.listen(QHostAddress(address(1)), NetworkPrinters::port + 1);
    }
    platformServices().scanAddresses = std::make_unique<GivenScanAddresses>(QStringList{address(1)});
}

FakeNetworkPrinter::FakeNetworkPrinter(const QString &address, Behaviour behaviour) : m_address(address)
{
    if (!QHostAddress(address).isLoopback()) qFatal("%s is no loopback address", qPrintable(address));
    QObject::connect(&m_server, &QTcpServer::newConnection, &m_server, [this] {
        while (QTcpSocket *socket = m_server.nextPendingConnection())
            serve(socket);
    });
    setBehaviour(behaviour);
}

FakeNetworkPrinter::~FakeNetworkPrinter()
{
    for (QTcpSocket *socket : m_server.findChildren<QTcpSocket *>())
        socket->disconnect();
}

void FakeNetworkPrinter::setBehaviour(Behaviour behaviour)
{
    m_behaviour = behaviour;
    if (behaviour == Refuses)
        m_server.close();
    else if (!m_server.isListening() && !m_server.listen(QHostAddress(m_address), NetworkPrinters::port))
        qFatal("no printer at %s: %s", qPrintable(m_address), qPrintable(m_server.errorString()));
}

void FakeNetworkPrinter::serve(QTcpSocket *socket)
{
    // One that was closed just before this one came does not count, even if Qt has not yet told us.
    for (QTcpSocket *earlier : m_server.findChildren<QTcpSocket *>())
        while (earlier != socket && earlier->readBufferSize() == 0 && earlier->waitForReadyRead(0)) {
        }
    ++connections;
    mostAtOnce = std::max(mostAtOnce, ++m_open);
    // Qt reads ahead, up to this limit.
    if (m_behaviour != Prints) socket->setReadBufferSize(m_behaviour == NeverReads ? 1 : diesAfter);

    const auto end = [this, socket] {
        socket->disconnect();
        --m_open;
        if (socket->bytesAvailable() > 0) jobs.append(socket->readAll());
        socket->abort();
        socket->deleteLater();
    };
    QObject::connect(socket, &QTcpSocket::disconnected, socket, end);
    if (m_behaviour == DiesHalfway)
        QObject::connect(socket, &QTcpSocket::readyRead, socket, [socket, end] {
            if (socket->bytesAvailable() >= socket->readBufferSize()) end();
        });
}
