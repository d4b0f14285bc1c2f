#include "devices/rights/permission_section.h"
#include "business/pos_entries.h"
#include "core/lists/search_texts.h"
#include "core/translation_service.h"

using namespace Qt::StringLiterals;

QString moduleTitle(const QString &name)
{
    return name.isEmpty() ? qsTr("unnamedmodule") : name;
}

static QString statusLine(const ModuleRights &module)
{
    if (!module.status) return qsTr("moduledisabled");
    if (module.offered.isEmpty()) return qsTr("moduleenabled");
    return qsTr("submodulesallowed",
                {{u"selected"_s, module.selectedCount()}, {u"total"_s, module.offered.size()}});
}

QList<PermissionSection> buildSections(const BusinessRights &rights, const QString &search)
{
    const auto isFound = [wanted = SearchTexts::folded(search.trimmed())](const QString &name) {
        return SearchTexts::folded(name).contains(wanted);
    };
    QList<PermissionSection> sections;
    for (const ModuleRights &module : rights.modules) {
        QVariantList rows;
        const QString title = moduleTitle(module.name);
        for (const ModulewithsubListDatum &subModule : module.offered)
            if (const QString name = titleOfRight(subModule); isFound(title) || isFound(name))
                rows += QVariantMap{{u"id"_s, subModule.id},
                                    {u"name"_s, name},
                                    {u"isSelected"_s, module.isSelected(subModule.id)}};
        if (rows.isEmpty() && !isFound(title)) continue;
        sections += PermissionSection{.moduleId = module.moduleId,
                                      .name = title,
                                      .image = module.icon.trimmed(),
                                      .isOn = module.status,
                                      .statusLine = statusLine(module),
                                      .rows = module.status ? rows : QVariantList()};
    }
    return sections;
}
