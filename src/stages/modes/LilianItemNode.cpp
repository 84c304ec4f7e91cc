/*
 * Shows one slot of a trial mode: its stage, required level, cool-down, and buttons to fight or to
 * finish for gold. The mode supplies the rules and the stage, and the slot number selects which
 * one. refresh() rebuilds the whole view in a fixed order, while update() keeps the cool-down
 * current from frame to frame. The mode is held by plain pointer and has to outlive the node.
 */
#include "stages/modes/LilianItemNode.h"

#include "config/LocaleManager.h"
#include "config/StageInfoConfigManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/LockClick.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/CommonAlerts.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/Sprite.h"
#include "player/money/Payment.h"
#include "player/notices/RecordNotices.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

constexpr Size kPictureSize{170, 170};

ChildBinding onTapWithSound(const std::string& name, const std::function<void()>& action) {
    return onTap(name, [action] {
        audio_utils::playUISound("click");
        action();
    });
}

}  // namespace

bool LilianItemNode::init(const TrialMode* mode, int slot) {
    Node* layout = layout_loader::load("UI/GroupPveUI/ShilianListItemNode.csb");
    if (!LayoutPanel::init() || !layout) return false;
    // Mode and slot have to be set before refresh(), which reads both.
    m_mode = mode;
    m_slot = slot;
    addChild(layout);
    bindChildren(layout, {bind("title-richlabel", m_titleLabel), bind("lock-richlabel", m_lockLabel),
                          bind("cdLabel", m_coolDownLabel), bind("auto-bwl", m_autoButton),
                          bind("fight-bwl", m_fightButton), bind("feiji", m_picture),
                          onTapWithSound("auto-bwl", onceInHaste([this] { onAutoBtnClicked(); })),
                          onTapWithSound("fight-bwl", [this] { onFightBtnClicked(); })});
    m_fightButton->setBtnLabelString(localized("Goto"));
    setContentSize(ChildBinder(layout).g<Node*>("bg")->getBoundingBox().size);
    refresh();
    scheduleUpdate();
    return true;
}

void LilianItemNode::update(float) {
    const int seconds = m_mode->coolDownSeconds();
    // A negative number means no cool-down, so 0 still shows. A locked slot hides its fight button
    // and with it this label.
    m_coolDownLabel->setVisible(seconds >= 0 && m_fightButton->isVisible());
    if (seconds >= 0) m_coolDownLabel->setString(getCommonTimeStrHMSwithDot(seconds));
}

void LilianItemNode::refresh() {
    // The order matters: the stage sets the name and title that the lock step reads, the picture
    // is scaled once its final image is chosen, and update() needs the fight button's visibility.
    refreshStage();
    refreshBtns();
    refreshLock();
    scaleToFit(m_picture, m_picture->getContentSize(), kPictureSize);
    update(0);
}

void LilianItemNode::refreshBtns() {
    using enum ButtonWithLabel::ColorType;
    m_autoButton->setImageAndCast(localized(m_mode->oneKeyText), CoinType::Gold,
                                  std::to_string(TrialMode::oneKeyCost()));
    for (ButtonWithLabel* button : {m_autoButton, m_fightButton})
        button->setColorType(m_mode->entriesLeft() > 0 ? gold : gray);
}

void LilianItemNode::refreshStage() {
    m_stageName = m_mode->drawStage(m_slot);
    // The picture isn't touched here; refreshLock() treats an empty name as locked and sets the
    // lock picture.
    if (m_stageName.empty()) return m_titleLabel->setString("");
    const SimpleInfo& stage =
        StageInfoConfigManager::getInstance()->getStageInfoByStageName(m_stageName)->simpleInfo;
    m_picture->setPicture(stage.bossIcon);
    m_titleLabel->setString(localized(stage.stageTitle), true);
}

void LilianItemNode::refreshLock() {
    const std::optional<int> level = m_mode->levelOf(m_slot);
    // A slot that requires level 20 is locked at 19 and opens at 20. One without a level or
    // without a stage is locked at any level.
    const bool isLocked = !level || GameRecord::getUserLevel() < *level || m_stageName.empty();
    if (isLocked) {
        m_picture->setPicture("UI/PveUI/Unlock.png");
        m_lockLabel->setString(level ? localized("id_raid_level_req_%d", *level) : "");
        // The colour tag is put before the present title. It doesn't pile up because
        // refreshStage() writes a plain title before each lock step.
        m_titleLabel->setString("[F_fontColor=128#128#128]" + m_titleLabel->getString(), true);
    }
    m_lockLabel->setVisible(isLocked);
    m_autoButton->setVisible(!isLocked);
    m_fightButton->setVisible(!isLocked);
    setNodeGray(this, isLocked);
}

void LilianItemNode::onFightBtnClicked() {
    // The cool-down is tested first, so during it the player gets that notice and the entries
    // aren't checked.
    if (m_mode->coolDownSeconds() >= 0) {
        showNotice(localized(m_mode->coolDownText));
        return;
    }
    if (m_mode->checkEntryIsLeft()) m_mode->enter(m_stageName);
}

void LilianItemNode::onAutoBtnClicked() {
    // The reference keeps this node alive until the mode calls back. By then it may have left the
    // screen, so the list is refreshed only while the node is running; the battle point effect
    // doesn't depend on that.
    m_mode->finishForGold(m_stageName, [slot = RefPtr(this)] {
        if (slot->m_refreshCallback && slot->isRunning()) slot->m_refreshCallback();
        if (slot->m_mode->type == StageType::ExpRaid) showVisibleBattlePointChangeEffect(true);
    });
}

}  // namespace Orvanta
