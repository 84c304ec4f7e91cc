#include "features/characters/growth/CharFriendshipMgr.h"

#include <algorithm>

#include "config/ConfigDataManager.h"
#include "config/reading/TableFiles.h"
#include "engine/io/FileUtils.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/json/JsonReader.h"
#include "record/types/AidEntData.h"
#include "record/types/PolicyEntData.h"

namespace Orvanta {

namespace {

const PlayerScoped kForget([] { CharFriendshipMgr::getInstance()->forgetPlayer(); });

}  // namespace

CharFriendshipMgr* CharFriendshipMgr::getInstance() {
    static CharFriendshipMgr instance;
    return &instance;
}

void CharFriendshipMgr::reloadCharFriendshipFromFile() {
    JsonDocument sets;
    if (parseJson(FileUtils::instance().readFile("data/object/characterPolicySet.json"), sets))
        reloadCharFriendship(sets);
}

void CharFriendshipMgr::reloadCharFriendship(const JsonValue& config, const char* key) {
    if (const JsonValue* sets = JsonReader::find(config, key)) reloadCharFriendship(*sets);
}

void CharFriendshipMgr::reloadCharFriendship(const JsonValue& sets) {
    reloadCharFriendshipSetJson(sets);
    rebuildRelateInfo();
}

void CharFriendshipMgr::reloadCharFriendshipSetJson(const JsonValue& sets) {
    forEachObject(sets, [this](const JsonValue& object) {
        const PolicySetInfo set = PolicySetInfo::read(object);
        m_sets[set.Id] = set;
    });
}

void CharFriendshipMgr::rebuildRelateInfo() {
    m_relations.clear();
    for (const auto& [setId, set] : m_sets) {
        for (const std::string& member : set.policyEntIds)
            if (ConfigDataManager::getInstance()->getCharacterEntInfoById(member))
                m_relations[member][setId] = &set;
    }
}

const PolicySetInfo* CharFriendshipMgr::getFriendshipInfoById(const std::string& setId) const {
    return findRecord(m_sets, setId);
}

const CharFriendshipMgr::SetsById* CharFriendshipMgr::getCharFriendShipInfo(
    const std::string& characterId) const {
    return findRecord(m_relations, characterId);
}

void CharFriendshipMgr::forgetPlayer() {
    m_active.clear();
    m_unshown.clear();
    m_owned.clear();
}

void CharFriendshipMgr::recalcHaveCustomEnts() {
    const auto note = [this](const auto& entities) {
        for (const auto& [instanceId, entity] : entities) m_owned.insert(entity.m_infoId);
    };
    const GameRecord& record = *GameRecord::getInstance();
    m_owned.clear();
    note(record.m_policyEntDataMap);
    note(record.m_aidEntDataMap);
    note(record.m_characterDataMap);
}

bool CharFriendshipMgr::checkNewFriendship(bool announces) {
    recalcHaveCustomEnts();
    for (const auto& [setId, set] : m_sets) {
        if (!actived(setId) && std::ranges::includes(m_owned, set.policyEntIdSet))
            (announces ? m_unshown : m_active).insert(setId);
    }
    return announces && !m_unshown.empty();
}

std::string CharFriendshipMgr::fetchUnshowActivedPolicySets() {
    if (m_unshown.empty()) return {};
    const std::string setId = m_unshown.extract(m_unshown.begin()).value();
    m_active.insert(setId);
    return setId;
}

void CharFriendshipMgr::effectToProperty(BattleProperties& properties) const {
    for (const std::string& setId : m_active) {
        const PolicySetInfo& set = m_sets.at(setId);
        const std::size_t count =
            std::min({properties.size(), set.effectTypes.size(), set.effectParams.size()});
        for (std::size_t stat = 0; stat < count; ++stat) {
            if (set.effectParams[stat] != 0)
                properties[stat].setCharSetEffProperty(
                    static_cast<EntityProperty::Part>(set.effectTypes[stat]), set.effectParams[stat]);
        }
    }
}

}  // namespace Orvanta
