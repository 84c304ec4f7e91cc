#include "testing/package/Privileges.h"

#include "config/ConfigDataManager.h"
#include "testing/package/ItemCells.h"

namespace Orvanta {
namespace {

// A member of the record whose keys are ids of a table.
struct Member {
    std::string_view name;
    const char* file;
    std::string_view column;
};

constexpr Member kMembers[] = {
    {"funcUnlockStatusMap", "data/unlock/unlockFunction.json", "functionType"},
    {"activityMap", "stand-in/tables/activities.json", "id"},
    {"achMap", "data/mission/achievement.json", "type"},
    {"dayMissionMap", "data/mission/dayMission.json", "id"},
};

bool hasRow(const Member& member, const std::string& id) {
    bool isFound = false;
    visitCells(member.file,
               [&](const TableCell& cell) { isFound |= cell.attribute == member.column && cell.text == id; });
    return isFound;
}

}  // namespace

// Also those whose letters are given.
Privileges::Privileges() : m_given(findGivenItems()) {
    for (const std::string& id : Items(m_given))
        if (const FragmentDataInfo* fragment = ConfigDataManager::getInstance()->getFragmentInfoByName(id))
            m_given.insert(fragment->relateId);
}

std::vector<TableFault> Privileges::findIn(const std::string& file) const {
    std::vector<TableFault> faults;
    std::set<std::string> seen;
    visitCells(file, [&](const TableCell& cell) {
        for (const std::string& item : listItems(cell))
            if (!isWithinReach(item) && seen.insert(item).second)
                faults.push_back({cell.line, item + " is given to nobody else"});
        for (const Member& member : kMembers) {
            if (!cell.path.starts_with(std::string(member.name) + "/")) continue;
            const std::size_t begin = member.name.size() + 1;
            const std::string id = cell.path.substr(begin, cell.path.find('/', begin) - begin);
            if (seen.insert(cell.path.substr(0, begin) + id).second && !hasRow(member, id))
                faults.push_back(
                    {cell.line, std::string(member.name) + ": " + member.file + " has no \"" + id + '"'});
        }
    });
    return faults;
}

// The forge makes all equipment.
bool Privileges::isWithinReach(const std::string& item) const {
    return m_given.contains(item) || ConfigDataManager::getInstance()->m_equipInfoMap.contains(item);
}

}  // namespace Orvanta
