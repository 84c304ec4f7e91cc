#include "features/companions/pets/PetFeedUI.h"

#include "app/platform/analytics/StageTracking.h"
#include "battle/ui/overlay/TextEffects.h"
#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/base/LockClick.h"
#include "core/base/SelfPlay.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/LoadingBar.h"
#include "features/companions/CompanionWindows.h"
#include "features/companions/pets/PetRules.h"
#include "features/companions/pets/PetUnlockUI.h"
#include "features/equipment/WindowParts.h"
#include "features/shop/offers/notices/NoPetExpSkipLayer.h"
#include "record/GameRecord.h"
#include "record/Untold.h"
#include "record/types/PetData.h"
#include "server/functions/WebServersCompanions.h"

namespace Orvanta {

namespace {

BaseAdds getOwnStats(const PetData& pet) {
    return {pet.atk, pet.def, pet.hp, pet.skill};
}

}  // namespace

bool PetFeedUI::init(int petIndex) {
    m_petIndex = petIndex;
    const PetData* pet = findPet();
    Node* petNode = nullptr;
    if (!pet || !initWithLayout("UI/PetUI/petFeedLayer.csb",
                                {
                                    bind("closeBtn", m_closeBtn),
                                    bind("feedOneBtn", m_feedOneBtn),
                                    bind("petNode", petNode),
                                    bind("expLoadingBar", m_expBar),
                                    bind("info-prop-node", m_statsNode),
                                    bind("info-prop-node/jinguangarm", m_light),
                                    bind("info-prop-node/a-arm", m_frameEffect),
                                    m_stats.bindUnder("info-prop-node/"),
                                    onTap("closeBtn", [this] { close(); }),
                                    feedButton("feedOneBtn", "Feed Once", {1, getWholeParam("petCost_a", 1)}),
                                    feedButton("feedTenBtn", "Feed Ten", {10, getWholeParam("petCost_b", 1)}),
                                }))
        return false;
    m_petIcon = replacePicture(*petNode, pet->iconFile);
    if (m_petIcon) m_petIcon->setName("petIcon");
    m_shownOwnStats = getOwnStats(*pet);
    _refreshPropByData(*pet, false);
    return true;
}

void PetFeedUI::registerNeedToGuideNode() {
    registerGuideTarget(*this, m_closeBtn, "GetExpClose");
    registerGuideTarget(*this, m_feedOneBtn, "GetExpOnce");
}

const PetData* PetFeedUI::findPet() const {
    return findRecordAt(GameRecord::getInstance()->m_petDataVec, m_petIndex);
}

ChildBinding PetFeedUI::feedButton(const char* name, const char* textKey, Meal meal) {
    return pricedButton(name, {textKey, "UI/PetUI/SS_Hunyu.png", meal.cost},
                        onceInHaste([this, meal] { feed(meal); }));
}

void PetFeedUI::feed(Meal meal) {
    const PetData* pet = findPet();
    if (!pet) return;
    // The last pet reaches its top with this window open.
    if (pet->maxExp == 0) return showNotice(localized("MaxLevel"));
    if (GameRecord::getInstance()->getOwnPetExp() < meal.cost) return refuse(meal);
    const auto finish = [window = RefPtr(this), meal, isUntold = Untold({"ownPetExp"})](bool isOk) {
        if (isOk && isUntold) GameRecord::getInstance()->addOwnPetExp(-meal.cost);
        window->onFed(meal, isOk);
    };
    WebServersCompanions::addPetExp(pet->infoId, meal.times, finish);
}

void PetFeedUI::refuse(Meal meal) {
    if (meal.isSingle() && playsWholeGame()) return finishGuideStep();
    audio_utils::playUISound("didang_fail");
    showWindow(NoPetExpSkipLayer::create());
}

void PetFeedUI::onFed(Meal meal, bool isOk) {
    if (isOk || !meal.isSingle()) audio_utils::playUISound("weishihunyu");
    if (isOk) trackingFeedPet("FeedPet", meal.cost);
    showResult();
    if (meal.isSingle() && (isOk || playsWholeGame())) finishGuideStep();
}

void PetFeedUI::showResult() {
    const PetData* pet = findPet();
    if (!pet) return;
    const bool hasGrown = m_shownLevel < pet->curLevel;
    _refreshPropByData(*pet, hasGrown);
    if (!hasGrown || _checkNextPetUnlock()) return;
    audio_utils::playUISound("shenshoulevelup");
    if (levelUpCallback) levelUpCallback();
}

bool PetFeedUI::_checkNextPetUnlock() {
    const PetData* next = findRecordAt(GameRecord::getInstance()->m_petDataVec, m_petIndex + 1);
    PetUnlockUI* popup = next && next->isUnlocked ? PetUnlockUI::create() : nullptr;
    if (!popup) return false;
    popup->initPetInfo(*next);
    popup->m_confirmCallback = [window = RefPtr(this)] {
        if (!window->showNextPetCallback) return;
        window->closeIfOnTop();
        window->showNextPetCallback();
    };
    addModuleUI(popup);
    return true;
}

void PetFeedUI::close() {
    if (!isOnTop()) return;
    closeWindow();
    finishGuideStep();
    if (closedCallback) closedCallback();
}

void PetFeedUI::_refreshPropByData(const PetData& pet, bool isAnimated) {
    m_shownLevel = pet.curLevel;
    bindChildren(m_rootNode,
                 {
                     showText("soulNumLabel", std::to_string(GameRecord::getInstance()->getOwnPetExp())),
                     showText("expLabel", std::to_string(pet.curExp) + "/" + std::to_string(pet.maxExp)),
                     showText("info-prop-node/level", std::to_string(pet.curLevel)),
                 });
    m_expBar->setPercent(
        pet.maxExp == 0 ? 100 : static_cast<float>(pet.curExp) / static_cast<float>(pet.maxExp) * 100);
    if (isAnimated) return playLevelUp();
    m_stats.show(getPetTotals(pet));
}

void PetFeedUI::playLevelUp() {
    playToEnd(*m_light, "Animation1", [this] {
        playToEnd(*m_frameEffect, "FrameEf", [this] { showGrownStats(); });
        if (m_petIcon)
            m_petIcon->runAction(
                actions::sequence({actions::scaleTo(0.2f, 1.1f), actions::scaleTo(0.2f, 1)}));
    });
}

void PetFeedUI::showGrownStats() {
    const PetData* pet = findPet();
    if (!pet) return;
    playEffect(*m_statsNode, {"a1Arm", "a2Arm", "a3Arm", "a4Arm"}, "ChageEf");
    m_stats.show(getPetTotals(*pet));
    const BaseAdds own = getOwnStats(*pet);
    for (std::size_t stat = 0; stat < own.size(); ++stat) {
        if (own[stat] <= m_shownOwnStats[stat]) continue;
        m_shownOwnStats[stat] = own[stat];
        playRiseUpArrowAfterTextEffect(m_stats.get(stat));
    }
}

}  // namespace Orvanta
