#pragma once

#include <string>

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"
#include "player/money/Payment.h"

namespace Orvanta {

struct AidEntInfo;
struct CharacterEntInfo;
struct GachaItemInfo;
struct PolicyEntInfo;

// One drawn thing as the result window shows it.
struct GachaCard {
    // The numbers are the priorities of the news that tell of it.
    enum class Kind { coins = 0, goods = 10000, fragment = 10001, entity = 10002 };

    RefPtr<Node> node;
    Kind kind = Kind::goods;
    int rarity = 0;
    // What the news call it.
    std::string name;
    // Keys.
    std::string introduction;
    std::string description;
    // A character, aid or formation entity, or a fragment of one.
    bool isOfHero = false;
    std::string fragmentId;
    // It stands for something that the tables don't know.
    bool isDefault = false;
};

// Makes the cards. What the tables don't know gets the default one.
class GachaCards {
public:
    static GachaCard _genCharCard(const std::string& id);
    static GachaCard _genAidCard(const std::string& id);
    static GachaCard _genPolicyEntCard(const std::string& id);
    static GachaCard _genEquipCard(const std::string& id);
    static GachaCard _genPolicyCard(const std::string& id);
    // Materials, too.
    static GachaCard _genItemCard(const std::string& id, int count);
    static GachaCard _genFragmentCard(const std::string& id, int count);
    static GachaCard _genDefaultCard(const std::string& id);
    static GachaCard _genCoinCard(CoinType coin, int amount);
};

}  // namespace Orvanta
