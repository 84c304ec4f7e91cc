#include "record/RecordHelper.h"

#include <algorithm>
#include <limits>

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/windows/CommonAlerts.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "features/activities/missions/MissionManager.h"
#include "features/guild/GuildMgr.h"
#include "features/items/ExtraItemMgr.h"
#include "record/GameRecord.h"
#include "record/JobAchievement.h"
#include "record/PlayerScoped.h"

namespace Orvanta {

namespace {

// Where the entities of one kind are: those that the player owns, and those that wait.
template <class Entity>
struct EntityKind {
    std::map<int, Entity> GameRecord::*owned;
    int GameRecord::*ownedSerial;
    std::map<int, Entity> RecordHelper::*pending;
    int RecordHelper::*pendingSerial;
    void (GameRecord::*add)(const Entity&);
};

constexpr EntityKind<CharacterData> kCharacters{
    &GameRecord::m_characterDataMap, &GameRecord::m_SaveCharacterDataInstanceSn,
    &RecordHelper::m_tmpCharacterEntMap, &RecordHelper::m_tmpCharacterEntSn, &GameRecord::addCharDataToMap};
constexpr EntityKind<AidEntData> kAids{&GameRecord::m_aidEntDataMap, &GameRecord::m_SaveAidEntDataInstanceSn,
                                       &RecordHelper::m_tmpAidEntMap, &RecordHelper::m_tmpAidEntSn,
                                       &GameRecord::addAidEntDataToMap};
constexpr EntityKind<PolicyEntData> kPolicyEntities{
    &GameRecord::m_policyEntDataMap, &GameRecord::m_SavePolicyEntDataInstanceSn,
    &RecordHelper::m_tmpPolicyEntMap, &RecordHelper::m_tmpPolicyEntSn, &GameRecord::addPolicyEntDataToMap};
constexpr EntityKind<ForgeEntData> kSmiths{
    &GameRecord::m_forgeEntDataMap, &GameRecord::m_SaveForgeEntDataInstanceSn,
    &RecordHelper::m_tmpForgeEntMap, &RecordHelper::m_tmpForgeEntSn, &GameRecord::addForgeEntDataToMap};
constexpr EntityKind<EquipData> kEquips{&GameRecord::m_equipDataMap, &GameRecord::m_SaveEquipDataInstanceSn,
                                        &RecordHelper::m_tmpEquipMap, &RecordHelper::m_tmpEquipSn,
                                        &GameRecord::addEquipDataToMap};
constexpr EntityKind<PolicyChartData> kCharts{
    &GameRecord::m_policyDataMap, &GameRecord::m_SavePolicyDataInstanceSn, &RecordHelper::m_tmpPolicyMap,
    &RecordHelper::m_tmpPolicySn, &GameRecord::addPolicyDataToMap};

int idAfter(int id) {
    return id < std::numeric_limits<int>::max() ? id + 1 : 0;
}

template <class Entity>
int& serialOf(RecordHelper& helper, const EntityKind<Entity>& kind) {
    int& serial = helper.*kind.pendingSerial;
    if (serial < 0) serial = std::max(GameRecord::getInstance()->*kind.ownedSerial, 0);
    return serial;
}

template <class Entity>
bool isTaken(int id, const RecordHelper* helper, const EntityKind<Entity>& kind) {
    return helper && (helper->*kind.pending).contains(id);
}

// The server's own entities may have taken the next ids already, or what a battle has brought meanwhile.
template <class Entity>
int takeId(RecordHelper& helper, const EntityKind<Entity>& kind,
           const RecordHelper* battle = RecordHelper::m_self) {
    const auto& owned = GameRecord::getInstance()->*kind.owned;
    int& serial = serialOf(helper, kind);
    while (owned.contains(serial) || isTaken(serial, &helper, kind) || isTaken(serial, battle, kind))
        serial = idAfter(serial);
    return std::exchange(serial, idAfter(serial));
}

template <class Entity>
Entity& stage(RecordHelper& helper, const EntityKind<Entity>& kind, int instanceId,
              const std::string& infoId) {
    Entity& entity = (helper.*kind.pending)[instanceId];
    entity.m_saveInstanceId = instanceId;
    entity.m_infoId = infoId;
    return entity;
}

template <class Entity>
struct Obtained {
    Entity* entity;
    bool isNew;
};

// Nobody owns two of the same: the one that the player has already waits as a copy, one that waits is taken.
template <class Entity>
Obtained<Entity> obtain(RecordHelper& helper, const EntityKind<Entity>& kind, const std::string& infoId) {
    serialOf(helper, kind);
    for (auto& [instanceId, entity] : GameRecord::getInstance()->*kind.owned) {
        if (entity.m_infoId != infoId) continue;
        (helper.*kind.pending)[instanceId] = entity;
        return {&entity, false};
    }
    for (auto& [instanceId, entity] : helper.*kind.pending) {
        if (entity.m_infoId == infoId) return {&entity, false};
    }
    return {&stage(helper, kind, takeId(helper, kind), infoId), true};
}

template <class Entity>
void apply(RecordHelper& helper, const EntityKind<Entity>& kind) {
    const auto pending = std::exchange(helper.*kind.pending, {});
    if (pending.empty()) return;
    GameRecord& record = *GameRecord::getInstance();
    for (const auto& [instanceId, entity] : pending) (record.*kind.add)(entity);
    record.*kind.ownedSerial = serialOf(helper, kind);
}

// Fits what is pending into a record that has changed since, and answers its ids there; -1 for what the
// player owns by now and needs but once.
template <class Entity>
std::map<int, int> fitIn(RecordHelper& helper, const EntityKind<Entity>& kind) {
    constexpr bool kIsOwnedOnce = !std::is_same_v<Entity, EquipData>;
    const auto& owned = GameRecord::getInstance()->*kind.owned;
    const auto pending = std::exchange(helper.*kind.pending, {});
    if (pending.empty()) return {};
    int& serial = serialOf(helper, kind);
    serial = std::max(serial, GameRecord::getInstance()->*kind.ownedSerial);
    std::map<int, int> ids;
    for (const auto& [id, entity] : pending) {
        const auto isSame = [&](const auto& other) { return other.second.m_infoId == entity.m_infoId; };
        if (kIsOwnedOnce && std::ranges::any_of(owned, isSame)) {
            ids[id] = -1;
            continue;
        }
        // A report that goes again numbers its battle's as the game does.
        const int newId = owned.contains(id) ? takeId(helper, kind, nullptr) : id;
        (helper.*kind.pending)[newId] = entity;
        (helper.*kind.pending)[newId].m_saveInstanceId = ids[id] = newId;
    }
    return ids;
}

void replace(int& id, const std::map<int, int>& ids) {
    if (const int* newId = findRecord(ids, id)) id = *newId;
}

int addCount(std::map<std::string, int>& counts, const std::string& id, int count) {
    int& pending = counts[id];
    return pending = clampedSum(pending, count);
}

// Data may be loading on another thread.
void reportMissingEquip(const std::string& equipId) {
    Director::instance().scheduler().runOnMainThread(
        [equipId] { showAlert(localized("id_not_find_%s_equipInfo", equipId)); });
}

void learnFirstSkills(CharacterData& character, const CharacterEntInfo& info) {
    // The first and the last are no skills to advance.
    for (std::size_t i = 1; i + 1 < info.SkillList.size(); ++i) {
        character.setSaveSkillData(info.SkillList[i], 1);
    }
    if (!info.burst.SkillId.empty()) character.setSaveSkillData(info.burst.SkillId, 1);
}

// Nobody wins more at once: the next record tells what a wild number means.
constexpr int kMostPieces = 1000;

void addCoins(const std::string& code, int amount) {
    GameRecord& record = *GameRecord::getInstance();
    if (code == "c4") record.setPvpCoin(clampedSum(record.m_PvpCoin, amount));
    if (code == "c5") GuildMgr::getInstance()->curUserCostMoney(-amount);
    if (code == "c6") record.addDuelCoin(amount);
}

// What it counts lies on top of one player's record.
const PlayerScoped kForget([] { RecordHelper::deleteInstance(); });

}  // namespace

RecordHelper::RecordHelper() = default;
RecordHelper::~RecordHelper() = default;

CharacterData* RecordHelper::createPlayerRole(const std::string& infoId, int instanceId) {
    const CharacterEntInfo* info = ConfigDataManager::getInstance()->getCharacterEntInfoById(infoId);
    if (!info) {
        m_unknownCharacter = {};
        return &m_unknownCharacter;
    }
    if (instanceId == -1) {
        instanceId = takeId(*this, kCharacters);
    } else {
        m_tmpCharacterEntSn = idAfter(instanceId);
    }
    CharacterData& character = stage(*this, kCharacters, instanceId, infoId);
    character.m_saveTitle = info->visual.Title;
    character.m_saveStarLevel = info->BaseStarLevel;
    character.m_advanceLv = info->advanceLv;
    character.m_totalAtk = info->Attack;
    character.m_totalDef = info->Defence;
    character.m_totalHp = info->Hp;
    character.m_totalSkill = info->Skill;
    wearFirstEquips(character, info->visual);
    learnFirstSkills(character, *info);
    if (info->isForgeMan) {
        ForgeEntData* smith = createForgeEnt("forge_" + infoId);
        smith->m_isChar = true;
        smith->m_saveRelatedInstanceId = instanceId;
    }
    return &character;
}

void RecordHelper::wearFirstEquips(CharacterData& character, const EntityBaseVisualInfo& look) {
    for (std::size_t i = 0; i < look.EquipList.size(); ++i) {
        const EquipBaseDataInfo* info =
            ConfigDataManager::getInstance()->getEquipDataInfoById(look.EquipList[i]);
        if (!info) continue;
        EquipData* equip = createEquip(look.EquipList[i]);
        equip->m_equipCharInstanceId = character.m_saveInstanceId;
        character.setSaveEquipData(look.getEquipSlot(i), equip->m_saveInstanceId);
        character.m_saveColorMap[static_cast<int>(i)] = static_cast<LogicColorType>(info->Color);
    }
}

EquipData* RecordHelper::createEquip(const std::string& equipId) {
    EquipData& equip = stage(*this, kEquips, takeId(*this, kEquips), equipId);
    const EquipBaseDataInfo* info = ConfigDataManager::getInstance()->getEquipDataInfoById(equipId);
    if (!info) {
        reportMissingEquip(equipId);
        return &equip;
    }
    equip.m_atk = info->Atk;
    equip.m_def = info->Def;
    equip.m_hp = info->Hp;
    equip.m_skill = info->Skill;
    equip.m_rarity = info->itemData ? info->itemData->Rarity : 0;
    equip.refreshProperty();
    return &equip;
}

ForgeEntData* RecordHelper::createForgeEnt(const std::string& infoId) {
    return obtain(*this, kSmiths, infoId).entity;
}

AidEntData* RecordHelper::createAidRole(const std::string& infoId) {
    const AidEntInfo* info = ConfigDataManager::getInstance()->getAidEntInfoById(infoId);
    if (!info) return nullptr;
    const auto [aid, isNew] = obtain(*this, kAids, infoId);
    if (isNew) {
        aid->m_saveSkillId = info->SkillId;
        aid->m_starLevel = info->BaseStarLevel;
    }
    return aid;
}

PolicyEntData* RecordHelper::createPolicyRole(const std::string& infoId) {
    const PolicyEntInfo* info = ConfigDataManager::getInstance()->getPolicyEntInfoById(infoId);
    if (!info) return nullptr;
    const auto [entity, isNew] = obtain(*this, kPolicyEntities, infoId);
    if (isNew) entity->m_starLevel = info->BaseStarLevel;
    return entity;
}

PolicyChartData* RecordHelper::createPolicyData(const std::string& infoId) {
    return obtain(*this, kCharts, infoId).entity;
}

void RecordHelper::collect(ItemType type, const std::string& id, int count) {
    if (id.empty() || count == 0) return;
    switch (type) {
        case ItemType::Currency:
            return collectMoney(id, count);
        case ItemType::Energy:
            m_tmpEnergy = clampedSum(m_tmpEnergy, count);
            return;
        case ItemType::Consumables:
            createItem(id, count);
            return;
        case ItemType::Material:
            createMaterial(id, count);
            return;
        case ItemType::Fragment:
            createFragment(id, count);
            return;
        case ItemType::TreasureBox:
            createTreasureItem(id, count);
            return;
        case ItemType::PetGem:
            createPetGem(id, count);
            return;
        case ItemType::PetExp:
            return changePetExp(count);
        case ItemType::Extra:
            createExtraItem(id, count);
            return;
        case ItemType::Equip:
            for (int i = 0; i < std::min(count, kMostPieces); ++i) createEquip(id);
            return;
        case ItemType::PlayRole:
            if (!GameRecord::getInstance()->isRepeatPlayerRole(id)) createPlayerRole(id, -1);
            return;
        case ItemType::PolicyRole:
            createPolicyRole(id);
            return;
        case ItemType::AidRole:
            createAidRole(id);
            return;
        case ItemType::Policy:
            createPolicyData(id);
            return;
        // Nobody owns any.
        case ItemType::BuffItem:
        case ItemType::Mixed:
        case ItemType::All:
            return;
    }
}

void RecordHelper::collectMoney(const std::string& id, int amount) {
    const ItemDataInfo* item = findRecord(ConfigDataManager::getInstance()->m_itemInfoMap, id);
    if (!item) return;
    if (item->SubType == "c1")
        changeGold(amount);
    else if (item->SubType == "c2")
        changeSilver(amount);
    else
        addCount(m_tmpCoinMap, item->SubType, amount);
}

int RecordHelper::createMaterial(const std::string& id, int count) {
    return addCount(m_tmpMaterialMap, id, count);
}

int RecordHelper::createItem(const std::string& id, int count) {
    return addCount(m_tmpItemMap, id, count);
}

int RecordHelper::createFragment(const std::string& id, int count) {
    return addCount(m_tmpFragmentMap, id, count);
}

int RecordHelper::createPetGem(const std::string& id, int count) {
    return addCount(m_tmpPetGemMap, id, count);
}

int RecordHelper::createExtraItem(const std::string& id, int count) {
    return addCount(m_tmpExtraItemMap, id, count);
}

int RecordHelper::createTreasureItem(const std::string& id, int count) {
    return addCount(m_tmpTreasureItemMap, id, count);
}

void RecordHelper::changeGold(int amount) {
    m_tmpGold = clampedSum(m_tmpGold, amount);
}

void RecordHelper::changeSilver(int amount) {
    m_tmpCopper = clampedSum(m_tmpCopper, amount);
}

void RecordHelper::changePetExp(int amount) {
    m_tmpPetExp = clampedSum(m_tmpPetExp, amount);
}

TeamRise RecordHelper::changeTeamExp(int amount) {
    const GameRecord& record = *GameRecord::getInstance();
    const TeamProgress before = TeamProgress{record.m_teamLevel, record.m_teamExp}.after(m_tmpTeamExp);
    m_tmpTeamExp = clampedSum(m_tmpTeamExp, amount);
    return {before, before.after(amount)};
}

void RecordHelper::applyTeamExp() {
    if (const int experience = std::exchange(m_tmpTeamExp, 0))
        GameRecord::getInstance()->addTeamExp(experience);
}

void RecordHelper::checkGetNewRoleAchievement(JobType job) {
    const int achievement = getJobAchievement(job);
    if (achievement >= 0) MissionManager::getInstance()->finishAchievement(achievement, 1);
}

void RecordHelper::syncWithGameRecord() {
    GameRecord& record = *GameRecord::getInstance();
    if (const int gold = std::exchange(m_tmpGold, 0)) record.addGoldCoin(gold);
    if (const int copper = std::exchange(m_tmpCopper, 0)) record.addCopperCoin(copper);
    if (const int energy = std::exchange(m_tmpEnergy, 0)) record.addEnergy(energy);
    for (const auto& [code, amount] : std::exchange(m_tmpCoinMap, {})) addCoins(code, amount);
    applyTeamExp();

    apply(*this, kCharacters);
    apply(*this, kAids);
    apply(*this, kPolicyEntities);
    apply(*this, kSmiths);
    apply(*this, kEquips);
    apply(*this, kCharts);

    for (const auto& [id, count] : std::exchange(m_tmpMaterialMap, {})) record.addMaterials(id, count);
    for (const auto& [id, count] : std::exchange(m_tmpItemMap, {})) record.addItems(id, count);
    for (const auto& [id, count] : std::exchange(m_tmpFragmentMap, {})) record.addFragments(id, count);
    for (const auto& [id, count] : std::exchange(m_tmpTreasureItemMap, {})) record.addTreasureBoxs(id, count);
    for (const auto& [id, count] : std::exchange(m_tmpPetGemMap, {})) record.addPetGems(id, count);
    record.addOwnPetExp(std::exchange(m_tmpPetExp, 0));
    for (const auto& [id, count] : std::exchange(m_tmpExtraItemMap, {})) {
        ExtraItemMgr::getInstance()->addExtraItem(id, count);
    }
}

void RecordHelper::followRecord() {
    const std::map<int, int> heroes = fitIn(*this, kCharacters);
    const auto isOwned = [&](int hero) {
        const int* newId = findRecord(heroes, hero);
        return newId && *newId < 0;
    };
    std::erase_if(m_tmpEquipMap,
                  [&](const auto& piece) { return isOwned(piece.second.m_equipCharInstanceId); });
    const std::map<int, int> pieces = fitIn(*this, kEquips);
    for (auto& [id, piece] : m_tmpEquipMap) replace(piece.m_equipCharInstanceId, heroes);
    for (auto& [id, hero] : m_tmpCharacterEntMap)
        for (auto& [slot, piece] : hero.m_saveEquipInstanceIdMap) replace(piece, pieces);
    fitIn(*this, kAids);
    fitIn(*this, kPolicyEntities);
    fitIn(*this, kCharts);
    fitIn(*this, kSmiths);
    for (auto& [id, smith] : m_tmpForgeEntMap) replace(smith.m_saveRelatedInstanceId, heroes);
}

void RecordHelper::removeInfoExcept(int charInstanceId) {
    for (const auto& [instanceId, character] : m_tmpCharacterEntMap) {
        if (instanceId == charInstanceId) continue;
        for (const auto& [slot, equipInstanceId] : character.m_saveEquipInstanceIdMap) {
            m_tmpEquipMap.erase(equipInstanceId);
        }
    }
    std::erase_if(m_tmpCharacterEntMap, [=](const auto& entry) { return entry.first != charInstanceId; });
}

void RecordHelper::syncFirstChoosePlayerRoleToRecord(int charInstanceId) {
    removeInfoExcept(charInstanceId);
    syncWithGameRecord();
    GameRecord::getInstance()->setPlayerName(getTmpPlayerName());
}

void RecordHelper::syncRoleEquip(int charInstanceId, const std::map<CharacterEquipType, int>& equips) {
    CharacterData* character = findRecord(GameRecord::getInstance()->m_characterDataMap, charInstanceId);
    if (!character) return;
    for (const auto& [slot, equipInstanceId] : equips) {
        character->m_saveEquipInstanceIdMap[slot] = equipInstanceId;
    }
}

}  // namespace Orvanta
