#include "features/items/StackKind.h"

#include "features/items/ExtraItemMgr.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersCustom.h"
#include "server/functions/WebServersItems.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {

namespace {

template <void (GameRecord::*add)(const std::string&, int)>
void addToRecord(const std::string& itemId, int count) {
    (GameRecord::getInstance()->*add)(itemId, count);
}

void addExtraItem(const std::string& itemId, int count) {
    ExtraItemMgr::getInstance()->addExtraItem(itemId, count);
}

auto byRequest(void (*request)(const std::string&, int, const CodeDone<int>&)) {
    return [request](const std::string& itemId, int count, const StackKind::Sold& sold) {
        request(itemId, count, [sold](const std::string& code, int) {
            if (ReturnCodes::checkRetCodeIsOk(code)) sold();
        });
    };
}

auto byMessage(const char* function) {
    return [function](const std::string& itemId, int count, const StackKind::Sold& sold) {
        const auto done = [sold](bool isOk, const Value&) {
            if (isOk) sold();
        };
        WebServersCustom::sendCustomMsg(function, ValueMap{{"objId", itemId}, {"count", count}}, done, false);
    };
}

}  // namespace

const StackKind* findStackKind(ItemType type) {
    using enum ItemType;
    static const std::vector<StackKind> kKinds{
        {Consumables, Mixed, addToRecord<&GameRecord::addItems>, byRequest(WebServersItems::sellItem), true},
        {Material, Material, addToRecord<&GameRecord::addMaterials>, byRequest(WebServersItems::sellMaterial),
         true},
        {Fragment, Fragment, addToRecord<&GameRecord::addFragments>,
         byRequest(WebServersItems::sellFragment)},
        {PetGem, Mixed, addToRecord<&GameRecord::addPetGems>, byMessage("sellPetGem")},
        {Extra, Mixed, addExtraItem, byMessage("sellExtraItem")},
        {TreasureBox, Mixed, addToRecord<&GameRecord::addTreasureBoxs>, byMessage("sellTreasureBox")},
    };
    const auto found = std::ranges::find(kKinds, type, &StackKind::type);
    return found == kKinds.end() ? nullptr : &*found;
}

}  // namespace Orvanta
