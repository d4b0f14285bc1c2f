#pragma once
#include "devices/rights/device_rights.h"

// A module as the permission page shows it.
struct PermissionSection {
    Q_GADGET
    Q_PROPERTY(int moduleId MEMBER moduleId CONSTANT)
    Q_PROPERTY(QString name MEMBER name CONSTANT)
    Q_PROPERTY(QString image MEMBER image CONSTANT)
    Q_PROPERTY(bool isOn MEMBER isOn CONSTANT)
    Q_PROPERTY(QString statusLine MEMBER statusLine CONSTANT)
    Q_PROPERTY(QVariantList rows MEMBER rows CONSTANT)
public:
    int moduleId = 0;
    QString name;
    QString image;
    bool isOn = false;
    QString statusLine;
    QVariantList rows; // {id, name, isSelected} of the sub-modules that are shown

    bool operator==(const PermissionSection &) const = default;
};

// The modules that the search finds: by their own name with all sub-modules, else with those that it finds.
QList<PermissionSection> buildSections(const BusinessRights &rights, const QString &search);

QString moduleTitle(const QString &name);
