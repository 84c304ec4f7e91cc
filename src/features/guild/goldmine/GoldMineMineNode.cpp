#include "features/guild/goldmine/GoldMineMineNode.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/armature/Armature.h"
#include "engine/layout/LayoutLoader.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/goldmine/GoldMineChooseWorkerLayer.h"
#include "features/guild/goldmine/GoldMineMgr.h"
#include "features/guild/goldmine/GoldMineUpgradeInfoLayer.h"
#include "player/time/secondsUntil.h"

namespace Orvanta {

namespace {

GoldMineMgr& mines() {
    return *GoldMineMgr::getInstance();
}

void upgrade(GoldMineUpgradeInfoLayer* window, int mineId) {
    mines().reqUpgrade(mineId, [window = RefPtr(window)](bool isOk) {
        if (!isOk) return;
        window->closeWindow();
        OverlapHint::showGetText(localized("id_mine_upgrade_success"), 1);
    });
}

}  // namespace

bool GoldMineMineNode::init() {
    constexpr auto kGold = ButtonWithLabel::ColorType::gold;
    if (!Widget::init()) return false;
    m_layout = layout_loader::load("UI/GoldMine/GoldMineMineNode.csb");
    if (!m_layout) return false;
    Node* region = nullptr;
    bindChildren(m_layout,
                 {
                     bind("size-region", region),
                     bind("bg-arm", m_picture),
                     bind("work-btn", m_workBtn),
                     bind("upgrade-btn", m_upgradeBtn),
                     labelledButton("work-btn", "id_mine_kaicai", kGold, [this] { onWorkBtnClicked(); }),
                     labelledButton("upgrade-btn", "Upgrade", kGold, [this] { onUpgradeBtnCLicked(); }),
                 });
    addChild(m_layout);
    m_workPlace = m_workBtn->getPosition();
    setContentSize(region->getContentSize());
    region->setVisible(false);
    return true;
}

void GoldMineMineNode::refreshUI(const std::string& userId, int mineId) {
    m_userId = userId;
    m_mineId = mineId;
    setName("mine" + std::to_string(mineId));
    refreshUI();
}

void GoldMineMineNode::refreshUI() {
    m_state = getStateHash();
    refreshLabels();
    refreshBtns();
    refreshArm();
}

void GoldMineMineNode::updateWorking() {
    getStateHash() == m_state ? refreshTime() : refreshUI();
}

GoldMineMineNode::State GoldMineMineNode::getStateHash() const {
    if (GoldMineMgr::isIdle(getMineData())) return State::idle;
    return GoldMineMgr::isWorking(getMineData()) ? State::working : State::finished;
}

bool GoldMineMineNode::isSelf() const {
    return GoldMineMgr::isSelf(m_userId);
}

bool GoldMineMineNode::isUnlock() const {
    return mines().getMineIsUnlock(m_userId, m_mineId);
}

const GoldMineMineData& GoldMineMineNode::getMineData() const {
    return mines().findMine(m_userId, m_mineId);
}

int GoldMineMineNode::getColdTime() const {
    return std::max(0, secondsUntil(getMineData().end_time));
}

const GoldMineLevelCfg& GoldMineMineNode::getLevelCfg() const {
    return mines().getMineLevelCfg(m_mineId, getMineData().level);
}

void GoldMineMineNode::showLabel(const char* name, bool isShown, const std::string& text) {
    auto* label = ChildBinder(m_layout).g<OrvantaRichLabel*>(name);
    label->setVisible(isShown);
    if (isShown) label->setString(text);
}

void GoldMineMineNode::refreshLabels() {
    const GoldMineMineData& mine = getMineData();
    const bool isOpen = isUnlock();
    const bool isOwn = isOpen && isSelf();
    const int mostSteals = getLevelCfg().stealNumber;
    showLabel("name-label", isOpen || isSelf(),
              isOpen ? localized(getLevelCfg().name)
                     : localized("id_mine_unlock_%d", mines().getMineUnlockLevel(m_mineId)));
    showLabel("desc-label", isOpen && isIdle(), localized("id_mine_idle"));
    showLabel("earn-copper-label", isOwn && !isIdle(), localized("id_mine_yjhd_%d", mine.earn_copper));
    showLabel("besteal-copper-label", isOwn && isWorkOut(),
              localized("id_mine_yjbt_%d", mine.be_steal_copper));
    showLabel("besteal-count-label", isOpen && isWorkOut(),
              localized("id_mine_btcs_%d_%d", std::min(mine.be_steal_times, mostSteals), mostSteals));
    refreshTime();
}

void GoldMineMineNode::refreshTime() {
    showLabel("time-label", isUnlock() && isWorking(),
              getCommonTimeDescAsDMS(static_cast<float>(getColdTime())));
}

void GoldMineMineNode::refreshBtns() {
    constexpr const char* kOwnCaptions[] = {"id_mine_kaicai", "id_mine_working", "id_mine_shouhuo"};
    const bool hasNextLevel = getLevelCfg().upgradeStatus != 0 &&
                              mines().getMineLevelCfg(m_mineId, clampedSum(getMineData().level, 1)).level > 0;
    m_upgradeBtn->setVisible(hasNextLevel && isSelf() && isIdle() && isUnlock());
    m_workBtn->setPosition(m_upgradeBtn->isVisible() ? m_workPlace
                                                     : (m_workPlace + m_upgradeBtn->getPosition()) * 0.5f);
    m_workBtn->setBtnLabelString(localized(isSelf() ? kOwnCaptions[static_cast<int>(m_state)] : "id_steal"));
    m_workBtn->setAvailable(isSelf() ? !isWorking() : canBeRobbed());
    m_workBtn->setVisible(isUnlock());
}

void GoldMineMineNode::refreshArm() {
    const char* movement = isWorking() ? "Run" : "Stay";
    m_picture->getAnimation()->play(isUnlock() ? movement : "Onlock", -1, 1);
}

bool GoldMineMineNode::canBeRobbed() const {
    return isWorkOut() && !mines().isStoleGoldMine(m_userId, m_mineId) &&
           getMineData().be_steal_times < getLevelCfg().stealNumber;
}

void GoldMineMineNode::onWorkBtnClicked() {
    if (isWorkOut()) return isSelf() ? doClaim() : doSteal();
    if (isSelf() && isIdle()) doWorking();
}

void GoldMineMineNode::doWorking() {
    GoldMineChooseWorkerLayer* window = GoldMineChooseWorkerLayer::create();
    if (!window) return;
    window->refreshUI(m_mineId);
    ModuleUI::addModuleUI(window);
}

void GoldMineMineNode::doClaim() {
    mines().reqClaim(m_mineId);
}

void GoldMineMineNode::doSteal() {
    mines().reqSteal(m_userId, m_mineId);
}

void GoldMineMineNode::onUpgradeBtnCLicked() {
    GoldMineUpgradeInfoLayer* window = isSelf() ? GoldMineUpgradeInfoLayer::create() : nullptr;
    if (!window) return;
    window->refreshUI(m_userId, m_mineId);
    window->m_upgradeCallback = [window, mineId = m_mineId] { upgrade(window, mineId); };
    ModuleUI::addModuleUI(window);
}

}  // namespace Orvanta
