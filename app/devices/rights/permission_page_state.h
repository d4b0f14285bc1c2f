#pragma once
#include "core/lists/row_list.h"
#include "devices/linked_device_datum.h"
#include "devices/rights/permission_section.h"
#include <QCoroTask>

// The permission page of one device. A save replaces all its rights, so it reads them again and changes in
// them only what was changed here.
class PermissionPageState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(State state READ state NOTIFY stateChanged)
    Q_PROPERTY(QString failure READ failure NOTIFY stateChanged)
    Q_PROPERTY(QStringList businessNames READ businessNames NOTIFY stateChanged)
    Q_PROPERTY(bool isInDoubt READ isInDoubt NOTIFY doubtChanged) // no answer to the last save
    Q_PROPERTY(QString deviceName READ deviceName WRITE setDeviceName NOTIFY deviceNameChanged)
    Q_PROPERTY(int tab READ tab WRITE selectTab NOTIFY tabChanged)
    Q_PROPERTY(RowListModel *sections READ sections CONSTANT) // of that tab's business
public:
    enum class State { Loading, Loaded, Failed };
    Q_ENUM(State)

    using QObject::QObject;

    Q_INVOKABLE void open(const LinkedDeviceDatum &device);
    Q_INVOKABLE void retry() { loadInitialData(); }
    State state() const { return m_state; }
    QString failure() const { return m_failure; }
    bool isInDoubt() const { return m_isInDoubt; }

    QString deviceName() const { return m_name; }
    void setDeviceName(const QString &name);
    QStringList businessNames() const;
    int tab() const { return m_tab; }
    void selectTab(int tab);
    Q_INVOKABLE void swipe(double velocity); // sideways, in pixels a second
    Q_INVOKABLE void search(const QString &query);
    RowList<PermissionSection, &PermissionSection::moduleId> *sections() { return &m_sections; }

    Q_INVOKABLE void toggleModule(int module, bool on);
    Q_INVOKABLE void toggleSubModule(int module, int subModule, bool on);

    Q_INVOKABLE void submit() { permissionupsert(); }
    QCoro::Task<bool> permissionupsert();

Q_SIGNALS:
    void stateChanged();
    void doubtChanged();
    void deviceNameChanged();
    void tabChanged();

private:
    QCoro::Task<void> loadInitialData();
    void setRights(const DeviceRights &rights);
    void setInDoubt(bool isInDoubt);
    int firstGrantedTab() const;
    void setState(State state, const QString &failure = {});
    BusinessRights shownBusiness() const { return m_rights.permissionData().value(m_tab); }
    void update();

    int m_deviceId = 0;
    QString m_name;
    QString m_savedName;
    DeviceRights m_rights;
    bool m_isInDoubt = false;
    State m_state = State::Loading;
    QString m_failure;
    int m_tab = 0;
    QString m_query;
    RowList<PermissionSection, &PermissionSection::moduleId> m_sections{this};
};
