#include "features/characters/growth/CharAdvanceRarityMgr.h"

#include <algorithm>

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/reading/Fields.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "player/money/DeedPrice.h"
#include "record/GameRecord.h"
#include "record/json/JsonReader.h"
#include "server/functions/WebServersCustom.h"
#include "server/transport/DeedQueue.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

using Level = CharAdvanceRarityCfg;

const Fields<Level> kLevelFields{
    {"itemList", &Level::itemList},     {"cost", &Level::cost, 999999}, {"costType", &Level::costType},
    {"atkRatio", &Level::atkRatio},     {"defRatio", &Level::defRatio}, {"hpRatio", &Level::hpRatio},
    {"skillRatio", &Level::skillRatio}, {"spotNum", &Level::spotNum},   {"rarity", &Level::rarity},
};

Level readLevel(const JsonValue& object) {
    Level level;
    if (object.IsObject()) kLevelFields.read(object, level);
    for (const std::string& text : splitToStringVector(level.itemList, ","))
        if (!text.empty()) level.items.push_back(Ingredient::parseFromStr(text));
    return level;
}

void takeBalances(const ValueMap& reply) {
    GameRecord& record = *GameRecord::getInstance();
    if (const Value* copper = findRecord(reply, "cur_copper")) record.setCopperCoin(copper->asInt());
    if (const Value* gold = findRecord(reply, "cur_gold")) record.setGoldCoin(gold->asInt());
}

}  // namespace

void CharAdvanceRarityMgr::loadConfig(const JsonValue& config) {
    m_levels.clear();
    const JsonValue* levels = JsonReader::find(config, "rarityAdvanceCfg");
    if (!levels || !levels->IsObject()) return;
    for (const auto& level : levels->GetObject())
        m_levels[JsonReader::toInt(level.name.GetString())] = readLevel(level.value);
}

const Level* CharAdvanceRarityMgr::getAdvanceLvCfg(const std::string& characterId, int advanceLevel) const {
    static const Level none;
    if (advanceLevel < 0) {
        const CharacterEntInfo* info = ConfigDataManager::getInstance()->getCharacterEntInfoById(characterId);
        advanceLevel = info ? info->advanceLv : 0;
    }
    const Level* level = findRecord(m_levels, advanceLevel);
    return level ? level : &none;
}

const Level* CharAdvanceRarityMgr::getCurAdvanceLvCfg(const CharacterData& character) const {
    return getAdvanceLvCfg(character.m_infoId, character.m_advanceLv);
}

bool CharAdvanceRarityMgr::isMaxAdvanceLv(const std::string&, int advanceLevel) const {
    return !m_levels.contains(clampedSum(advanceLevel, 1));
}

int CharAdvanceRarityMgr::getAdvanceSpotNum(const CharacterData& character) const {
    return getCurAdvanceLvCfg(character)->spotNum;
}

void CharAdvanceRarityMgr::effectToProperty(const CharacterData& character,
                                            BattleProperties& properties) const {
    const CharacterEntInfo* info =
        ConfigDataManager::getInstance()->getCharacterEntInfoById(character.m_infoId);
    if (!info) return;
    const Level& level = *getCurAdvanceLvCfg(character);
    const float ratios[] = {level.atkRatio, level.defRatio, level.hpRatio, level.skillRatio};
    for (std::size_t stat = 0; stat < properties.size(); ++stat) {
        properties[stat]
            .getPropertyValue(EntityProperty::PropertyValueEnums::RarityAdvance)
            .setPercentValue(info->personalRarityRatio * ratios[stat]);
    }
}

std::vector<Ingredient> CharAdvanceRarityMgr::getIngredients(const CharacterData& character) const {
    return getCurAdvanceLvCfg(character)->items;
}

std::vector<Ingredient> CharAdvanceRarityMgr::getIngredientsForPersent(const CharacterData& character) const {
    std::vector<Ingredient> ingredients = getIngredients(character);
    if (isMaxAdvanceLv(character.m_infoId, character.m_advanceLv))
        for (Ingredient& one : ingredients) one.count = -1;
    return ingredients;
}

bool CharAdvanceRarityMgr::isIngredientEnough(const CharacterData& character) const {
    return Orvanta::isIngredientEnough(getCurAdvanceLvCfg(character)->items);
}

bool CharAdvanceRarityMgr::checkCanAdvance(const CharacterData& character, bool checksCost) const {
    if (isMaxAdvanceLv(character.m_infoId, character.m_advanceLv) || !isIngredientEnough(character))
        return false;
    const Level& level = *getCurAdvanceLvCfg(character);
    return !checksCost || !level.hasPrice() || checkCanPayCost(level.cost, level.getCoinType(), false);
}

bool CharAdvanceRarityMgr::requestAdvanceLv(int charInstanceId, const std::function<void(bool)>& done) {
    if (DeedQueue::isBusy()) {
        if (done) done(false);
        return false;
    }
    const CharacterData* character =
        findRecord(GameRecord::getInstance()->m_characterDataMap, charInstanceId);
    const Level* level = character ? getCurAdvanceLvCfg(*character) : nullptr;
    const bool hasPrice = level && level->hasPrice();
    const DeedPrice price(hasPrice ? level->cost : 0, hasPrice ? level->getCoinType() : CoinType::Copper);
    const auto take = [this, charInstanceId, done, price](bool success, const Value& reply) {
        if (success) {
            price.take();
            clientAdvanceLvImp(charInstanceId);
            takeBalances(reply.asMap());
        }
        if (done) done(success);
        notify(&ICharAdvanceRarityObserver::OBS_OnCharAdvanceLvChanged, success, charInstanceId);
    };
    WebServersCustom::sendCustomMsg("role/advance", ValueMap{{"ch_id", charInstanceId}}, take);
    return true;
}

void CharAdvanceRarityMgr::clientAdvanceLvImp(int charInstanceId) {
    CharacterData* character = findRecord(GameRecord::getInstance()->m_characterDataMap, charInstanceId);
    if (!character || isMaxAdvanceLv(character->m_infoId, character->m_advanceLv)) return;
    const Level& level = *getCurAdvanceLvCfg(*character);
    reduce(level.items);
    ++character->m_advanceLv;
    NoticeManager::getInstance()->updateCharRarityNotice();
}

std::string getRarityColorName(int rarity) {
    return localized("id_ys_" + std::to_string(std::clamp(rarity / 20, 0, 4)));
}

}  // namespace Orvanta
