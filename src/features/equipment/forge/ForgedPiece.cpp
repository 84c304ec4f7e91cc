#include "features/equipment/forge/ForgedPiece.h"

#include "app/platform/analytics/PageEvents.h"
#include "app/platform/analytics/umengadapter.h"
#include "battle/world/drama/DramaManager.h"
#include "config/ConfigDataManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/files/ResourceFiles.h"
#include "features/activities/missions/MissionManager.h"
#include "features/activities/missions/StatisticsManager.h"
#include "features/equipment/EquipLookups.h"
#include "features/equipment/forge/ForgeMaterials.h"
#include "features/equipment/forge/ForgeResultLayer.h"
#include "player/notices/RecordNotices.h"
#include "record/GameRecord.h"
#include "record/OwnedEntities.h"
#include "record/RecordHelper.h"
#include "record/json/JsonCreator.h"
#include "server/ServerSession.h"
#include "server/pending/CacheWebserversData.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {
namespace {

constexpr int kForgeAchievement = 4300;
constexpr int kBonusFromForge = 9;

const CharacterData* findOwnedCharacterOf(const std::string& smithName) {
    const ForgeEntInfo* smith = ConfigDataManager::getInstance()->getForgeEntInfoMapByName(smithName);
    return smith ? findOwnedCharacter(smith->charId) : nullptr;
}

void wear(int charInstanceId, CharacterEquipType slot, int equipInstanceId) {
    GameRecord& record = *GameRecord::getInstance();
    CharacterData* character = findRecord(record.m_characterDataMap, charInstanceId);
    EquipData* piece = findEquip(equipInstanceId);
    if (!character || !piece) return;
    if (EquipData* former = findWornPiece(*character, static_cast<int>(slot)))
        former->m_equipCharInstanceId = -1;
    character->changeSaveEquipData(slot, equipInstanceId);
    piece->m_equipCharInstanceId = charInstanceId;

    logEventWithCommonParams("Page_forge_result_change",
                             {{"equipType", getSlotEventName(static_cast<int>(slot))}}, "");
    CacheWebserversData::getInstance()->insertOper(
        OPTYPE_EQUIP_CHANGE, JsonCreator::getChangeEquipJson(charInstanceId, {{slot, equipInstanceId}}),
        true);
    // The new power comes with the reply.
    serverSession().uploadCacheWebserversOper([](bool) { showVisibleBattlePointChangeEffect(true); });
    if (character == record.getCurRoleData(StageType::Normal, 0)) MainTownScene::refreshPlayerEquipShow();
}

void countForMissions(ApperaceType type) {
    StatisticsManager& statistics = *StatisticsManager::getInstance();
    switch (type) {
        case ApperaceType::Clothes:
            return statistics.addForgeClothesTimes(1);
        case ApperaceType::Weapon:
            return statistics.addForgeWeaponTimes(1);
        case ApperaceType::Helmet:
            return statistics.addForgeHelmetTimes(1);
        case ApperaceType::Jewelry:
            return statistics.addForgeJewelryTimes(1);
    }
}

}  // namespace

int drawOfflinePiece(const ForgeMaterials& materials, const std::string& typeName, float qualityBuff) {
    int quality = 0;
    for (const ItemDataInfo* material : materials.getAll()) quality += material->Rarity / 6;
    if (Random::unit() < getFormulaParam("forgeAddQualityProb", 1)) quality += static_cast<int>(qualityBuff);
    // The plainest materials come to 0, and must yield something too.
    const std::string id = ConfigDataManager::getInstance()->getEquipIdByQuality(std::max(quality, 1),
                                                                                 getForgeEquipType(typeName));
    if (id.empty()) return -1;

    GameRecord& record = *GameRecord::getInstance();
    const EquipData piece = *RecordHelper::getInstance()->createEquip(id);
    RecordHelper::deleteInstance();
    record.addEquipDataToMap(piece);
    record.setSaveEquipDataInstanceSn(
        std::max(record.getSaveEquipDataInstanceSn(), clampedSum(piece.m_saveInstanceId, 1)));
    return piece.m_saveInstanceId;
}

std::string getQuenchMovement(int heat) {
    const auto threshold = [](int number, float missing) {
        return getFormulaParam("cuihuoResultShow_" + std::to_string(number), missing);
    };
    const auto value = static_cast<float>(heat);
    if (value < threshold(1, 0) || value > threshold(5, 100)) return "";
    if (value < threshold(2, 50)) return "Cuihuo_1";
    if (value < threshold(3, 70)) return "Cuihuo_2";
    return value < threshold(4, 90) ? "Cuihuo_4" : "Cuihuo_3";
}

void playForgedPieceSound(const EquipData& piece) {
    audio_utils::playEquipCreateSuccessSound(
        ConfigDataManager::getInstance()->getItemDataByName(piece.m_infoId)->Rarity);
}

void countForgedPiece(const EquipData& piece, ApperaceType type) {
    const ItemDataInfo& item = *ConfigDataManager::getInstance()->getItemDataByName(piece.m_infoId);
    umengadapter::logEvent("ForgeEquip", piece.m_infoId);
    umengadapter::bonus(piece.m_infoId, 1, item.getSellPrice(-1), kBonusFromForge);

    GameRecord& record = *GameRecord::getInstance();
    const int total = record.statistics_forgeSuccessTimes =
        clampedSum(record.statistics_forgeSuccessTimes, 1);
    if (!isOfflineVer()) record.setTmpCacheStatisticsMap("statistics_forgeSuccessTimes", total);
    MissionManager::getInstance()->finishAchievementRow(kForgeAchievement, total);
    countForMissions(type);
    record.save();
    RecordHelper::deleteInstance();
}

void offerForgedPiece(ForgeResultLayer& popup, const EquipData& piece, const std::string& smithName,
                      const std::function<void()>& worn) {
    const CharacterData* character = findOwnedCharacterOf(smithName);
    const EquipBaseDataInfo* kind = findEquipKind(piece.m_infoId);
    if (!character || !kind) return;
    const CharacterEquipType slot =
        ConfigDataManager::getInstance()->getCharEquipTypeByTypeStr(kind->ApartName);
    const EquipData* former = findWornPiece(*character, static_cast<int>(slot));
    const int gain =
        clampedDifference(piece.getVisualBattlePoint(), former ? former->getVisualBattlePoint() : 0);
    if (gain <= 0) return;
    popup.showGain(character->m_saveTitle, gain);
    if (DramaManager::getGlobalDramaManager()->isPlayingGuideDrama()) return;
    // A record may come meanwhile, and number the character otherwise.
    popup.setOneKeyEquipMode([smithName, slot, id = piece.m_saveInstanceId, worn] {
        if (const CharacterData* wearer = findOwnedCharacterOf(smithName))
            wear(wearer->m_saveInstanceId, slot, id);
        worn();
    });
}

}  // namespace Orvanta
