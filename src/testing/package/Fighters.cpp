/*
 * Logs the faults of the loaded characters and NPCs when the package check comes to their tables.
 * The checks ignore the file name they get, since the records come from ConfigDataManager's maps,
 * which must be filled before.
 */
#include "config/ConfigDataManager.h"
#include "testing/package/FighterFaults.h"
#include "testing/package/PackageCheck.h"

using namespace Orvanta;

namespace {

void checkAll(const auto& records) {
    for (const auto& [id, record] : records)
        for (const std::string& fault : findFighterFaults(record)) engine::log(fault);
}

const PackageCheck kFighters[] = {
    {"data/object/characterInfo.xml",
     [](const std::string&) { checkAll(ConfigDataManager::getInstance()->m_characterEntInfoMap); }},
    {"data/object/npcInfo.xml",
     [](const std::string&) { checkAll(ConfigDataManager::getInstance()->m_npcEntInfoMap); }},
};

}  // namespace
