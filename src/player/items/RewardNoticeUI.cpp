#include "player/items/RewardNoticeUI.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/reading/TableFiles.h"
#include "core/audio/AudioManager.h"
#include "core/base/SelfPlay.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/ui/ListView.h"
#include "player/items/RewardList.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

const FollowsRecord<RewardNoticeUI> kStays([](RewardNoticeUI&) {});

constexpr RewardListLook kRewardsLook{
    .maxWidth = 350, .boxScale = 0.7f, .cellScale = 0.8f, .gap = 16, .hasTooltips = false};

void creditRewards(const std::vector<std::string>& rewards, int times) {
    GameRecord& record = *GameRecord::getInstance();
    for (const std::string& reward : rewards) record.getARewards(reward, times);
    AudioManager::getInstance()->playSoundEffectOnce("gacha_pay", true);
}

}  // namespace

bool RewardNoticeUI::init(const std::string& text, const std::vector<std::string>& rewards,
                          const std::function<void()>& onClose, bool grant, int times) {
    const bool isBuilt =
        initWithLayout("UI/Common/RewardBoxNode.csb", {
                                                          bind("titleArm", m_titleArmature),
                                                          bind("firstRewardNode", m_firstRewardNode),
                                                          bind("rewardBoxBtn", m_rewardBtn),
                                                          bind("listView", m_listView),
                                                          onTap("rewardBoxBtn", [this] { close(); }),
                                                      });
    if (!isBuilt) return false;
    m_closeCallback = onClose;
    m_rootNode->setPosition(kDesignSize.width / 2, kDesignSize.height / 2);
    setUIType(RewardNoticeType::congratulation);
    showText(text);
    auto* background = m_rootNode->getChild<Sprite>("rewardBoxBg_4");
    if (background && !grant) background->setPicture("UI/DayMission/Renwujiangli.png");

    const bool isToGet = grant && text != localized("FirstCharge Gift");
    m_rewardBtn->initAfterCSBLoadedByFontSize(46);
    m_rewardBtn->setBtnLabelString(localized(isToGet ? "Get" : "Ok"));
    fillRewardList(*m_listView, rewards, kRewardsLook);
    if (grant) creditRewards(rewards, times);
    GameRecord::getInstance()->save();
    // The drama of the play-test driver that has led here swallows every tap.
    if (playsWholeGame()) schedule([this](float) { close(); }, 1, "closeForDriver");
    return true;
}

void RewardNoticeUI::showText(const std::string& text) {
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel(text, 28, 500);
    label->setDefaultOutLineSize(2);
    label->refresh();
    ChildBinder(m_rootNode).g<Node*>("rewardBoxTxt")->addChild(label);
}

void RewardNoticeUI::setUIType(RewardNoticeType type) {
    const bool isFirstCharge = type == RewardNoticeType::firstCharge;
    m_titleArmature->getAnimation()->play(isFirstCharge ? "Shouchong" : "Gongxi");
    m_firstRewardNode->setVisible(isFirstCharge);
}

void RewardNoticeUI::registerNeedToGuideNode() {
    registerNodeToGuideMap(m_rewardBtn, "guide_getReward", "getRewardBtn");
}

// Closed first, so that the callback may open the next window.
void RewardNoticeUI::close() {
    if (!isOnTop()) return;
    const RefPtr<RewardNoticeUI> held(this);
    closeWindow();
    if (m_closeCallback) m_closeCallback();
    if (m_parentGuideHelper && m_parentGuideHelper->m_guideFinishCallback)
        m_parentGuideHelper->m_guideFinishCallback();
}

RewardNoticeUI* showChargeRewardNotice(const std::string& title, const std::string& giftId,
                                       const std::function<void()>& onClose, bool grant) {
    const GiftInfo* gift = findRecord(ConfigDataManager::getInstance()->m_giftInfoMap, giftId);
    if (!gift) return nullptr;
    RewardNoticeUI* window =
        RewardNoticeUI::create(title, splitToStringVector(gift->rewardIds, ","), onClose, grant);
    if (!window) return nullptr;
    window->setUIType(RewardNoticeType::firstCharge);
    return showWindow(window);
}

}  // namespace Orvanta
