#include "features/characters/popups/CharUpgradeUI.h"

#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/base/LockClick.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "features/characters/popups/CharLevelLine.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersItems.h"

namespace Orvanta {

namespace {

const FollowsRecord<CharUpgradeUI> kFollows(&CharUpgradeUI::showAnew);

std::string scrollOf(int box) {
    return "Consumables_exp" + std::to_string(box + 1);
}

void takeCounts(const Value& counts) {
    GameRecord& record = *GameRecord::getInstance();
    for (const auto& [itemId, count] : counts.asMap())
        record.addItems(itemId, clampedDifference(count.asInt(), record.getItemInfoItemCount(itemId)));
}

}  // namespace

bool CharUpgradeUI::init(int charInstanceId) {
    m_charInstanceId = charInstanceId;
    const auto close = [this] {
        if (!isOnTop()) return;
        closeWindow();
        finishGuideStep();
    };
    const auto upgrade = [this] {
        onUpgradeClicked();
        finishGuideStep();
    };
    if (!getCharacter() ||
        !initWithLayout("UI/FuncMenuLayerRes/EquipUI/CharUpgradeLayer.csb",
                        {onTap("close-btn", close), onTap("upgrade-btn", onceInHaste(upgrade))}))
        return false;
    for (int box = 0; box < static_cast<int>(m_boxes.size()); ++box) {
        bindChildren(m_rootNode, {Orvanta::bind("mt-" + std::to_string(box + 1) + "-ib", m_boxes[box])});
        m_boxes[box]->m_splitChangedCallback = [this, box] {
            audio_utils::playUISound("chaixie");
            _changePutMtNum(scrollOf(box), -1);
        };
    }
    refreshUI();
    swallowAllTouchEvent([this] { playClick(); });
    return true;
}

void CharUpgradeUI::refreshUI() {
    m_placedItems.clear();
    for (int index = 0; ItemBoxWithText * box : m_boxes) {
        const int count = GameRecord::getInstance()->getItemInfoItemCount(scrollOf(index));
        box->splitItemNum(-box->getSplitNum());
        showItemInBox(*box, scrollOf(index), count);
        setNodeGray(box->getIcon(), count < 1);
        box->m_touchCallback = [this, index](ItemBoxWithText*, ItemBoxTouchEventType event) {
            if (event == ItemBoxTouchEventType::clicked) takeFromBox(index);
        };
        ++index;
    }
    _refreshExpInfo();
}

void CharUpgradeUI::showAnew() {
    const auto placed = m_placedItems;
    refreshUI();
    for (int box = 0; box < static_cast<int>(m_boxes.size()); ++box) {
        const int* count = findRecord(placed, scrollOf(box));
        for (int taken = 0; count && taken < *count && m_boxes[box]->splitItemNum(1) > 0; ++taken)
            _changePutMtNum(scrollOf(box), 1);
    }
}

void CharUpgradeUI::onUpgradeClicked() {
    const CharacterData* character = getCharacter();
    if (!character) return;
    const char* obstacle = m_placedItems.empty() ? "id_plase_input_exp_scroll"
                           : character->m_saveLevel >= GameRecord::getUserLevel() ? "id_charLev_limit"
                                                                                  : nullptr;
    if (obstacle) {
        showNotice(localized(obstacle));
        return;
    }
    WebServersItems::useExpAddItemEx(
        m_placedItems, m_charInstanceId,
        [self = RefPtr<CharUpgradeUI>(this)](bool success, const ValueMap& reply) {
            self->takeReply(success, reply);
        });
}

CharacterData* CharUpgradeUI::getCharacter() const {
    return findRecord(GameRecord::getInstance()->m_characterDataMap, m_charInstanceId);
}

void CharUpgradeUI::takeFromBox(int box) {
    const CharacterData* character = getCharacter();
    if (!character || CharacterData::getNeedExp(character->m_saveLevel) < 0) return;
    if (m_isEnough && !DramaManager::getGlobalDramaManager()->isPlayingGuideDrama()) return;
    audio_utils::playUISound("cardInPosition");
    if (m_boxes[box]->splitItemNum(1) > 0) _changePutMtNum(scrollOf(box), 1);
    if (box == 0) finishGuideStep();
}

void CharUpgradeUI::_changePutMtNum(const std::string& itemId, int change) {
    if ((m_placedItems[itemId] += change) <= 0) m_placedItems.erase(itemId);
    _refreshExpInfo();
}

void CharUpgradeUI::_refreshExpInfo() {
    const CharacterData* character = getCharacter();
    if (!character) return;
    int placedExp = 0;
    for (const auto& [itemId, count] : m_placedItems)
        placedExp = clampedSum(placedExp, clampedProduct(count, getWholeParam(itemId, 0)));
    m_isEnough = placedExp > 0 && clampedSum(character->m_saveExp, placedExp) >=
                                      CharacterData::getNeedExp(character->m_saveLevel);
    showCharLevelLine(*m_rootNode, *character, placedExp);
}

// A refusal, too, may tell how things really are.
void CharUpgradeUI::takeReply(bool success, const ValueMap& reply) {
    if (success) audio_utils::playUISound("char_levelUp");
    if (CharacterData* character = getCharacter()) {
        if (const Value* level = findRecord(reply, "level")) character->setCurLevel(level->asInt());
        if (const Value* experience = findRecord(reply, "exp")) character->m_saveExp = experience->asInt();
    }
    if (const Value* counts = findRecord(reply, "exp_map")) takeCounts(*counts);
    refreshUI();
    if (m_upgradedCallback) m_upgradedCallback();
}

void CharUpgradeUI::playClick() {
    auto* lamp = ChildBinder(m_rootNode).g<Armature*>("reinforceArm");
    if (lamp->getAnimation()->getCurrentMovementName() != "Click") playThen(*lamp, "Click", "Idle");
}

}  // namespace Orvanta
