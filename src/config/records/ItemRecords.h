#pragma once

#include <map>
#include <string>
#include <vector>

#include "config/GameTypes.h"

namespace Orvanta {

struct CharacterEntInfo;
struct AidEntInfo;
struct PolicyEntInfo;

struct MaterialCombineParam {
    std::string materialId;
    int count = 0;
};

// What the player can own or receive.
struct ItemDataInfo {
    std::string ItemID;
    std::string ItemName;
    std::string Introduction;
    std::string description;
    // The icon.
    std::string SrcName;
    int Rarity = 0;
    // The currency it sells for: 1 gold, 2 copper.
    int PriceType = 1;
    ItemType Type = ItemType::Consumables;
    std::string SubType;
    std::vector<MaterialCombineParam> combine;
    // 0 until the first question for the unit price, which is kept here.
    mutable int Price = 0;
    // Found out while the game runs: the stages that drop it, and that the player can sweep one of them.
    std::vector<std::string> dropStageIds;
    bool isObtainable = false;

    // Goes by the rarity: its own for a negative number, else the one that is given.
    int getSellPrice(int rarity) const;
};

// The head of every record that belongs to one kind of item.
struct ItemDataInfoBase {
    ItemDataInfo* itemData = nullptr;
    std::string id;
};

struct MaterialDataInfo : ItemDataInfoBase {};

struct ConsumablesDataInfo : ItemDataInfoBase {
    bool isUseOnce = true;
    std::map<std::string, float> effects;
    int useEffectType = 0;
    std::vector<int> buffIds;
    std::string buffUse;
};

// Enough fragments complete a character, aid, formation entity or material.
struct FragmentDataInfo : ItemDataInfoBase {
    std::string relateId;
    int requiredCount = 0;
    ItemType type = ItemType::Material;

    // What it completes; null when that is of another kind or missing.
    CharacterEntInfo* getRelateCharacterEntInfo() const;
    AidEntInfo* getRelateAidEntInfo() const;
    PolicyEntInfo* getRelatePolicyEntInfo() const;
    MaterialDataInfo* getRelateMaterialInfo() const;
};

struct CardDataInfo : ItemDataInfoBase {};

struct PetGemInfo : ItemDataInfoBase {
    std::string infoId;
    int gemType = 0;
    int gemLevel = 0;
    int atk = 0;
    int def = 0;
    int hp = 0;
    int skill = 0;
    int lvUpCost = 0;
};

}  // namespace Orvanta
