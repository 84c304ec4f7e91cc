/*
 * Runs the window that pages through the pets, showing one of them with its gems beside the summed
 * bonuses of the unlocked ones. m_index picks the pet, and showPet is the one place that changes
 * it and redraws the gem node, title and buttons from it. Gem changes and feeding report back
 * through callbacks that redraw the pet and, where needed, the totals. While the gem panel is
 * open, m_isPanelOpen blocks the taps for paging, feeding, rules and closing.
 */
#include "features/companions/pets/PetManagerUI.h"

#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/widgets/HintMark.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/PicRuleUI.h"
#include "engine/actions/Actions.h"
#include "engine/director/Scheduler.h"
#include "features/companions/CompanionWindows.h"
#include "features/companions/pets/PetFeedUI.h"
#include "features/companions/pets/PetGemSetNode.h"
#include "features/companions/pets/PetRules.h"
#include "features/equipment/WindowParts.h"
#include "player/notices/RecordNotices.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/types/PetData.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

const FollowsRecord<PetManagerUI> kFollows(&PetManagerUI::getIndex, &PetManagerUI::showPet);

constexpr float kRoomForPanel = 160;

const std::vector<PetData>& pets() {
    return GameRecord::getInstance()->m_petDataVec;
}

}  // namespace

bool PetManagerUI::init() {
    if (!initWithLayout("UI/PetUI/PetManagerLayer.csb",
                        {
                            bind("closeBtn", m_closeBtn),
                            bind("gemSetNode", m_gemNode),
                            bind("draftInfoNode", m_infoNode),
                            bind("draftInfoNode/petNameNode", m_nameNode),
                            bind("draftInfoNode/levInfoBg", m_levelBg),
                            m_totals.bindUnder("info-prop-node/"),
                            onTap("closeBtn", [this] { close(); }),
                            onTap("ruleBtn",
                                  [this] {
                                      // The panel is no window of the stack, so this flag has to
                                      // keep the rule picture from opening over it.
                                      if (!m_isPanelOpen) showWindow(PicRuleUI::create());
                                  }),
                            labelledButton("feedBtn", m_feedBtn, "Feed Soul", [this] { onFeedTapped(); }),
                        }))
        return false;
    m_arrows.attach(m_infoNode, [this](int step) { turnPage(step); });
    // The callbacks are set before the first pet is shown, and both steps need the nodes bound
    // above.
    hearGemNode();
    _initPetInfo();
    return true;
}

void PetManagerUI::registerNeedToGuideNode() {
    registerGuideTarget(*this, m_feedBtn, "GetExpEnter");
    registerGuideTarget(*this, m_closeBtn, "PetUIClose");
    m_gemNode->attachToGuideParent(m_parentGuideHelper);
}

void PetManagerUI::refreshPetData(const PetData& pet) {
    replacePicture(*m_nameNode, pet.titleFile);
    m_levelBg->setVisible(isPetUnlocked(pet));
    bindChildren(m_infoNode,
                 {showText("levLabel", isPetUnlocked(pet) ? localized("id_pet_Lv%d", pet.curLevel) : "")});
    // The buttons are drawn from m_index and not from `pet`, so the two must mean the same pet.
    _refreshBtnShow();
}

void PetManagerUI::refreshCommonData() {
    const BaseAdds totals = sumUnlockedPets();
    m_totals.show(totals);
    bindChildren(m_rootNode, {showText("power-total-add-richlabel",
                                       localized("id_total_power_%d", getPetPower(totals)))});
    showVisibleBattlePointChangeEffect(true);
}

const PetData* PetManagerUI::findPet() const {
    return findRecordAt(pets(), m_index);
}

void PetManagerUI::hearGemNode() {
    m_gemNode->panelOpenedCallback = [this] { setPanelOpen(true); };
    m_gemNode->panelClosedCallback = [this] { setPanelOpen(false); };
    m_gemNode->gemChangedCallback = [this] {
        // The pet id is unchanged, so the gem node keeps its panel open and its highlight.
        showPet(m_index);
        refreshCommonData();
    };
    m_gemNode->feedRequestCallback = [this] {
        // Goes back to the last unlocked pet first, as feeding from a locked one would end in a
        // notice.
        _initPetInfo();
        openFeeding();
    };
}

void PetManagerUI::setPanelOpen(bool isOpen) {
    m_isPanelOpen = isOpen;
    m_infoNode->setVisible(!isOpen);
    // The move is relative: 160 to the left on opening and back on closing. Two calls with the
    // same value would push the node 320 away, so opens and closes must alternate.
    m_gemNode->runAction(actions::moveBy(0.3f, {isOpen ? -kRoomForPanel : kRoomForPanel, 0}));
}

void PetManagerUI::_initPetInfo() {
    showPet(findLastUnlocked(pets(), isPetUnlocked));
    refreshCommonData();
}

void PetManagerUI::showPet(int index) {
    // Clamps to the list: of 5 pets, 7 gives the last at 4 and -1 the first at 0. An empty list
    // gives 0 as well, where findPet returns null and a default PetData is shown instead.
    m_index = std::max(std::min(index, static_cast<int>(pets().size()) - 1), 0);
    const PetData shown = findPet() ? *findPet() : PetData();
    m_gemNode->refreshPetGemInfo(shown.infoId);
    refreshPetData(shown);
}

void PetManagerUI::_refreshBtnShow() {
    using enum ButtonWithLabel::ColorType;
    m_arrows.show(m_index, static_cast<int>(pets().size()));
    const PetData* pet = findPet();
    m_feedBtn->setVisible(pet != nullptr);
    if (!pet) return;
    const bool isAtTop = pet->maxExp == 0;
    m_feedBtn->setColorType(isAtTop ? gray : gold);
    m_feedBtn->setBtnLabelString(localized(isAtTop ? "MaxLevel" : "Feed Soul"));
    // With petCost_a at 10, 9 points of owned experience show no mark and 10 do, unless the pet is
    // locked or at its top level.
    const bool canFeed = !isAtTop && isPetUnlocked(*pet) &&
                         GameRecord::getInstance()->getOwnPetExp() >= getWholeParam("petCost_a", 1);
    const Size size = m_feedBtn->getContentSize();
    showHintMark(*m_feedBtn, "feedNoticeArm", {size.width / 2, size.height / 2}, canFeed);
    NoticeManager::getInstance()->updatePet();
}

void PetManagerUI::turnPage(int step) {
    if (m_isPanelOpen) return;
    // At either end showPet clamps the index, so the same pet is shown again.
    step < 0 ? _showBeforePet() : _showNextPet();
    audio_utils::playUISound(SoundID::SD_PET_SWITCH);
}

void PetManagerUI::onFeedTapped() {
    const PetData* pet = findPet();
    if (m_isPanelOpen || !pet || pet->maxExp == 0 || !isOnTop()) return;
    openFeeding();
    // A tap on a locked pet only brings a notice, so the guide stays at its step.
    if (isPetUnlocked(*pet)) finishGuideStep();
}

void PetManagerUI::openFeeding() {
    if (!findPet()) return;
    // A list whose first pet is locked has none to feed.
    if (!isPetUnlocked(*findPet())) return showNotice(localized("pet is locked"));
    PetFeedUI* feeding = showWindow(PetFeedUI::create(m_index));
    if (!feeding) return;
    feeding->attachToGuideParent(m_parentGuideHelper);
    // The callbacks hold references, so this window is still there when the feeding window calls
    // back.
    feeding->showNextPetCallback = [window = RefPtr(this)] {
        window->_showNextPet();
        window->refreshCommonData();
    };
    feeding->levelUpCallback = [window = RefPtr(this)] { window->_initPetInfo(); };
    feeding->closedCallback = [window = RefPtr(this)] { window->_refreshBtnShow(); };
}

void PetManagerUI::close() {
    if (m_isPanelOpen || !isOnTop()) return;
    closeWindow();
    finishGuideStep();
    // A drama goes from the guide's step to its wait in the next turn, after that turn's tasks: the event
    // comes one later.
    scheduler().runOnMainThread(
        [] { scheduler().runOnMainThread([] { sendDramaEvent("PetManagerUI_end"); }); });
}

}  // namespace Orvanta
