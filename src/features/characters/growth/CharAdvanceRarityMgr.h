#pragma once

#include <functional>
#include <map>
#include <string>

#include "battle/actors/entity/EntityProperty.h"
#include "core/base/Observable.h"
#include "core/base/Singleton.h"
#include "player/money/Payment.h"
#include "record/json/Json.h"
#include "record/types/Ingredient.h"

namespace Orvanta {

class CharacterData;

// What a character has at one advance level, and what it pays to leave it.
struct CharAdvanceRarityCfg {
    bool hasPrice() const { return cost >= 1 && costType >= 1; }
    CoinType getCoinType() const { return static_cast<CoinType>(costType); }

    std::string itemList;
    int cost = 999999;
    int costType = 0;
    float atkRatio = 0;
    float defRatio = 0;
    float hpRatio = 0;
    float skillRatio = 0;
    int spotNum = 0;
    // For the colour only.
    int rarity = 0;
    std::vector<Ingredient> items;
};

class ICharAdvanceRarityObserver : public Observer<ICharAdvanceRarityObserver> {
public:
    virtual void OBS_OnCharAdvanceLvChanged(bool /*success*/, int /*charInstanceId*/) {}
};

// Raises the rarity of characters, by the server's table.
class CharAdvanceRarityMgr : public Singleton<CharAdvanceRarityMgr>,
                             public Observable<ICharAdvanceRarityObserver> {
public:
    // Replaces the whole table.
    void loadConfig(const JsonValue& config);

    // Never null: a level that the table lacks gives nothing. A negative one is that which the character
    // begins with.
    const CharAdvanceRarityCfg* getAdvanceLvCfg(const std::string& characterId, int advanceLevel) const;
    const CharAdvanceRarityCfg* getCurAdvanceLvCfg(const CharacterData& character) const;
    bool isMaxAdvanceLv(const std::string& characterId, int advanceLevel) const;
    int getAdvanceSpotNum(const CharacterData& character) const;
    void effectToProperty(const CharacterData& character, BattleProperties& properties) const;

    std::vector<Ingredient> getIngredients(const CharacterData& character) const;
    // At the last level each count is -1.
    std::vector<Ingredient> getIngredientsForPersent(const CharacterData& character) const;
    bool isIngredientEnough(const CharacterData& character) const;
    bool checkCanAdvance(const CharacterData& character, bool checksCost) const;

    // One at a time: a second one fails at once.
    bool requestAdvanceLv(int charInstanceId, const std::function<void(bool)>& done);
    // Pays and advances in the record.
    void clientAdvanceLvImp(int charInstanceId);
    static void reduce(const std::vector<Ingredient>& ingredients) { reduceIngredient(ingredients); }

private:
    std::map<int, CharAdvanceRarityCfg> m_levels;
};

// "White", "Green" ...
std::string getRarityColorName(int rarity);

}  // namespace Orvanta
