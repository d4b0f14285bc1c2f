#pragma once
#include <QTcpServer>

// A network 127.x.y.0/24 that no other test has. It is the one that is scanned for printers from now on.
class TestNetwork {
public:
    TestNetwork();
    QString address(int host) const { return m_prefix + QString::number(host); }

private:
    QString m_prefix;
    QTcpServer m_claim;
};

// A printer on port 9100 of a loopback address:
//
//   TestNetwork network;
//   FakeNetworkPrinter kitchen(network.address(50));
class FakeNetworkPrinter {
public:
    enum Behaviour {
        Prints,
        Refuses,    // as one that is switched off
        NeverReads, // only a job that is larger than the system's buffers notices
        DiesHalfway // hangs up on each job after `diesAfter` bytes
    };
    explicit FakeNetworkPrinter(const QString &address, Behaviour behaviour = Prints);
    ~FakeNetworkPrinter();
    QString address() const { return m_address; }
    void setBehaviour(Behaviour behaviour); // for the connections to come

    qsizetype diesAfter = 100;
    QList<QByteArray> jobs; // what each connection brought, once it is closed; a mere check leaves none
    int connections = 0;    // checks too
    int mostAtOnce = 0;     // connections that were open at one time

private:
    void serve(QTcpSocket *socket);

    QString m_address;
    Behaviour m_behaviour = Prints;
    int m_open = 0;
    QTcpServer m_server;
};
