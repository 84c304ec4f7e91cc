#include "testing/package/DoubleIds.h"

#include <set>
#include <string_view>

#include "testing/package/TableCells.h"

namespace Orvanta {
namespace {

// By which the game finds a record: a file or folder, the XML element or nothing for JSON, and the name.
struct Key {
    std::string_view file;
    std::string_view element;
    std::string_view attribute;
};

constexpr Key kKeys[] = {
    {"data/LocalTextInfo/", "", "ID"},
    {"data/ai/", "AIDataInfo", "Name"},
    {"data/common/Item.json", "", "ItemID"},
    {"data/common/commonFloatFactor.json", "", "id"},
    {"data/common/commonStringFactor.json", "", "id"},
    {"data/entityGroup/", "group", "name"},
    {"data/equip/", "", "Id"},
    {"data/fragment/", "", "id"},
    {"data/map/", "param", "name"},
    {"data/mission/achievement.json", "", "type"},
    {"data/mission/dayMission.json", "", "id"},
    {"data/object/", "EntInfo", "Id"},
    {"data/object/aidEntInfo.json", "", "Id"},
    {"data/skill/SkillConfig.xml", "Skill", "SkillName"},
    {"data/stage/sectionInfo.xml", "stage", "name"},
    {"data/unlock/", "", "functionType"},
    {"data/magicItem/", "item", "ID"},
    {"data/skill/skillEffect.xml", "effect", "id"},
    {"data/visualEffect/visualEffect.xml", "Effect", "id"},
    {"stand-in/tables/activities.json", "", "id"},
    {"stand-in/tables/products.json", "", "itemId"},
    {"stand-in/tables/titles.json", "", "config_id"},
};

}  // namespace

std::vector<TableFault> findDoubleIds(const std::string& file) {
    std::vector<TableFault> faults;
    std::set<std::string> ids;
    visitCells(file, [&](const TableCell& cell) {
        const bool isId = std::ranges::any_of(kKeys, [&](const Key& key) {
            return file.starts_with(key.file) && cell.element == key.element &&
                   cell.attribute == key.attribute;
        });
        if (isId && !cell.text.empty() && !ids.insert(cell.text).second)
            faults.push_back({cell.line, cell.attribute + ": a second \"" + cell.text + '"'});
    });
    return faults;
}

}  // namespace Orvanta
