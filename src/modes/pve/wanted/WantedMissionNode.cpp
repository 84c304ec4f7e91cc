/*
 * Draws one wanted mission as a card and sends the player into its stage. refreshInfoByData stores
 * the mission that the other methods read, then paints the card as open or done. A done card
 * counts down through showTimeLeft, which at the end calls m_refreshCallback so that the owner can
 * fetch the missions anew. The VIP level is compared when the card is drawn and once more when it
 * is tapped.
 */
#include "modes/pve/wanted/WantedMissionNode.h"

#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/text/TextHelpers.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/StateEnableModuleUI.h"
#include "engine/render/Sprite.h"
#include "engine/ui/ImageView.h"
#include "features/shop/offers/notices/VipLevUpSkipLayer.h"
#include "features/shop/shops/openChargeShop.h"
#include "modes/pve/wanted/showWantedReward.h"
#include "player/time/countDown.h"
#include "player/time/secondsUntil.h"
#include "record/GameRecord.h"
#include "server/ServerSession.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

namespace {

constexpr int kDescriptionLines = 3;

int vipLevel() {
    return GameRecord::getInstance()->getVipLev();
}

}  // namespace

bool WantedMissionNode::init(const WantedData& mission) {
    Node* layout = layout_loader::load("UI/WantedUI/missionNode.csb");
    if (!layout) return false;
    addChild(layout);
    bindChildren(layout, {bind("itemNode", m_card), bind("itemNode/Rw_Bg_1", m_background),
                          bind("itemNode/enterBtn", m_enterButton), bind("ResetTimeInfoLabel", m_timeLabel),
                          bind("completeSpr", m_doneMark), bind("vipLight", m_vipLight),
                          onTap("itemNode/enterBtn", [this] { enter(); })});
    refreshInfoByData(mission);
    // Must follow refreshInfoByData, because it reads the level needed from m_mission.
    showVipNeed();
    return true;
}

void WantedMissionNode::refreshInfoByData(const WantedData& mission) {
    m_mission = mission;
    ImageView* head = nullptr;
    Node* rewardPlace = nullptr;
    bindChildren(m_card, {showText("textAllNode/name_Label", localized(mission.title)),
                          bind("headImage", head), bind("rewardInfoNode", rewardPlace)});
    head->loadTexture(mission.headIcon);
    showDescription();
    showWantedReward(*rewardPlace, mission.rewardId, {.iconSide = 30, .fontSize = 20, .distance = 20});

    // endTime is when the mission opens again: 90 seconds ahead means done, a time in the past
    // means open.
    const bool isDone = secondsUntil(mission.endTime) > 0;
    m_card->setColor(isDone ? Color3B{166, 166, 166} : Color3B{255, 255, 255});
    m_enterButton->setAvailable(!isDone);
    m_doneMark->setVisible(isDone);
    m_timeLabel->setVisible(isDone);
    m_isCountingDown = isDone;
    // The end is read from m_mission at each call, so a later refreshInfoByData also changes what
    // is counted down to.
    countDown(
        *this, [this] { return m_mission.endTime; }, [this](int seconds) { showTimeLeft(seconds); });
}

Size WantedMissionNode::getCardSize() const {
    return m_background->getContentSize();
}

// The needed level itself is enough: for vipLv 3, level 2 is locked and level 3 is open. A locked
// card keeps its button, since a tap on it makes enter offer a charge instead of asking the
// server.
void WantedMissionNode::showVipNeed() {
    const bool isLocked = vipLevel() < m_mission.vipLv;
    m_enterButton->setBtnLabelString(isLocked ? localized("id_vipGoWanted_%d", m_mission.vipLv)
                                              : localized("id_goWanted"));
    m_vipLight->setVisible(isLocked);
    if (isLocked) m_background->setPicture("Rw_Bg2.png");
}

void WantedMissionNode::showDescription() {
    const std::vector<std::string> keys = splitToStringVector(m_mission.desc, ",");
    for (int line = 0; line < kDescriptionLines; ++line) {
        const std::string number = std::to_string(line + 1);
        const std::string* key = findRecordAt(keys, line);
        Node* ground = nullptr;
        bindChildren(m_card, {Orvanta::bind("textAllNode/descBg" + number, ground),
                              showText("textAllNode/descLabel" + number, key ? localized(*key) : "")});
        ground->setVisible(key);
    }
}

void WantedMissionNode::showTimeLeft(int seconds) {
    if (seconds > 0)
        return TTFLabelHelper::setShrinkString(
            m_timeLabel, getCommonTimeStrHMS(seconds) + localized("id_wanted_left_refresh_time"), 260);
    // Lets the callback run once, and only for a card that was done. An open card's time has
    // already passed; if it called back too, the refill would create a new open card, which could
    // ask again, and so on without end.
    if (!std::exchange(m_isCountingDown, false)) return;
    m_timeLabel->setVisible(false);
    if (m_refreshCallback) m_refreshCallback();
}

void WantedMissionNode::enter() {
    if (vipLevel() < m_mission.vipLv) return VipLevUpSkipLayer::offerCharge(vipLevel(), m_mission.vipLv);
    // The callback works on a copy of the mission and does not touch the card, which a refill of
    // the list may have removed before the answer comes.
    ServerSession::enterWantedStage(
        m_mission.id, [mission = m_mission, host = RefPtr(ModuleUI::s_parentLayer)](bool isOk) {
            // Not when the player has left, or a battle has begun by another card.
            if (isOk && host.get() == ModuleUI::s_parentLayer)
                StageGlobalInfoManager::renew()->enterWantedStage(mission.id, mission.stageName);
        });
}

}  // namespace Orvanta
