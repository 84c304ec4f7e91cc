#include "features/characters/popups/CharAdvanceRarityUI.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/CallLater.h"
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "engine/armature/Armature.h"
#include "features/characters/growth/CharAdvanceRarityMgr.h"
#include "player/items/ItemBoxWithText.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

const FollowsRecord<CharAdvanceRarityUI> kStays([](CharAdvanceRarityUI&) {});

void showAtLevel(ItemBoxWithText& box, const CharacterEntInfo& info, const CharacterData& character,
                 int level) {
    const int spots = CharAdvanceRarityMgr::getInstance()->getAdvanceLvCfg(info.Id, level)->spotNum;
    box.setIconWithFile(avatar2AvatarSmall(info.visual.HeadIcon));
    box.setStarNum(character.m_saveStarLevel);
    box.setCharAdvanceLev(info.Id, level);
    box.setItemName(localized(info.visual.Title) + (spots != 0 ? "+" + std::to_string(spots) : ""));
}

}  // namespace

bool CharAdvanceRarityUI::init() {
    return initWithResultLayout(
        "UI/CharUI/AdvanceCharRarityLayer.csb",
        {bind("successArm", m_successArm), bind("armhead", m_headArm), bind("head-ib", m_head),
         bind("head-ori-ib", m_formerHead), bind("arrow-node", m_arrow)});
}

void CharAdvanceRarityUI::playWithCharDataId(int instanceId, int powerBefore, int powerAfter) {
    const CharacterData* character = findRecord(GameRecord::getInstance()->m_characterDataMap, instanceId);
    if (!character || character->m_advanceLv < 1) return;
    const CharacterEntInfo* info =
        ConfigDataManager::getInstance()->getCharacterEntInfoById(character->m_infoId);
    if (!info) return;
    showAtLevel(*m_formerHead, *info, *character, character->m_advanceLv - 1);
    showAtLevel(*m_head, *info, *character, character->m_advanceLv);
    m_successArm->getAnimation()->play("Pzup");
    _startFadeActions();
    revealPowerAt(1.9f, powerBefore, powerAfter);
}

void CharAdvanceRarityUI::_startFadeActions() {
    hideAllBut(*m_successArm);
    runAfter(*this, 0.2f, [this] { m_headArm->setOpacity(255); });
    runAfter(*this, 0.4f, [this] {
        reveal(*m_head);
        m_headArm->getAnimation()->play("Yuan");
        m_formerHead->setOpacity(255);
        m_arrow->setOpacity(255);
    });
}

}  // namespace Orvanta
