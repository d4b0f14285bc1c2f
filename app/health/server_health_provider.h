#pragma once
#include "core/provider.h"
#include "server/lists/server_list.h"

// What the server has said of its machine, and when.
struct HealthSnapshot : Record<HealthSnapshot> {
    Q_GADGET
public:
    int id = 0; // there is only one
    QJsonObject figures;
    QDateTime time = QDateTime::currentDateTime();

    void fields(Fields &json) { json("figures", figures); }
    bool operator==(const HealthSnapshot &) const = default;
};

class ServerHealthProvider;
inline constexpr Provider<ServerHealthProvider> serverHealthProvider;

// The last valid snapshot of the session. It outlives the screen and a failed refresh.
class ServerHealthProvider : public QUORVAN_LIST(ServerList<HealthSnapshot, &HealthSnapshot::id>) {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    QUORVAN_PROVIDED(ServerHealthProvider, serverHealthProvider)

    QCoro::Task<bool> getserverhealth() { return load(); }
    const HealthSnapshot *serverHealthData() const { return find(0); } // null before the first

private:
    ServerHealthProvider();
    QCoro::Task<Reply> ask(const ListSource &source, int page) override;
};
