#include "modes/pvp/live/PvpPreUI.h"

#include "app/platform/analytics/umengadapter.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/layout/Places.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/AlertViewUI.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "modes/pvp/PvpRolePicker.h"
#include "modes/pvp/live/MultiPlayDelegate.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersGrowth.h"

namespace Orvanta {

namespace {

// The other player waits there.
const FollowsRecord<PvpPreUI> kStays([](PvpPreUI&) {});

constexpr int kOwnNode = 0;
constexpr int kOutline = 3;
// After the countdown a ready message may still be on its way.
constexpr float kGraceTime = 8;

const MultiPlayDelegate& match() {
    return *MultiPlayDelegate::getInstance();
}

void prepareIconBox(ItemBoxWithText& box) {
    constexpr int kAboveFrame = 100;
    constexpr float kEffectScale = 0.9f;
    box.getIcon()->setVisible(false);
    box.getIcon()->setLocalZOrder(kAboveFrame);
    box.getBg()->setVisible(false);
    box.setStarNodeVisible(false);
    box.setFrameWithFile("UI/Common/Deploy_Role1.png");
    if (auto* effect = box.getChild<Armature>("CheckedEffect")) {
        effect->getAnimation()->play("Xuanzhong4");
        effect->setScale(effect->getScaleX() * kEffectScale);
    }
}

}  // namespace

bool PvpPreUI::init(const InitParam& param) {
    constexpr float kButtonFontSize = 44.4f;
    m_param = param;
    Widget* closeBtn = nullptr;
    if (!initWithLayout("UI/PvpLayer/PvpPreFightUI.csb",
                        {bind("readyBtn", m_readyBtn), onTap("readyBtn", param.onReady),
                         bindOptional("btnClose", closeBtn)}))
        return false;
    bindRoleNode(m_roleNodes[0], "l_");
    bindRoleNode(m_roleNodes[1], "r_");
    if (closeBtn) closeBtn->addClickEventListener([this](Ref*) { leave(); });

    ItemBoxWithText& own = *m_roleNodes[kOwnNode].icon;
    own.m_touchCallback = [this](ItemBoxWithText*, ItemBoxTouchEventType event) { onRoleChooseClick(event); };
    own.setIsChecked(true, true);

    m_timeLabel = labelIn(m_rootNode, "timeNode", {.fontSize = 48, .outline = kOutline});
    m_timeLabel->setString("30");
    m_readyBtn->initAfterCSBLoadedByFontSize(kButtonFontSize);
    m_readyBtn->setBtnLabelString(localized("LC_READY"));
    m_readyBtn->setColorType(ButtonWithLabel::ColorType::gold);

    scheduleUpdate();
    return true;
}

void PvpPreUI::bindRoleNode(RoleNode& node, const std::string& side) {
    bindChildren(m_rootNode, {Orvanta::bind(side + "headIcon", node.icon),
                              Orvanta::bind(side + "readyImg", node.readyPicture),
                              showRichTextIn(side + "nameNode", localized("Unknown"),
                                             {.fontSize = 26, .outline = kOutline, .anchor = {0, 0.5f}})});
    prepareIconBox(*node.icon);
}

int PvpPreUI::networkIndex2NodeIndex(int index) {
    const int own = match().getRoster().getOwnIndex();
    if (index == own) return kOwnNode;
    return index != 0 ? index : own;
}

void PvpPreUI::refreshPlayerInfo(int networkIndex) {
    if (networkIndex != kBoth) return chooseRoleId(networkIndex2NodeIndex(networkIndex));
    for (const int node : {0, 1}) chooseRoleId(node);
    m_readyBtn->setBtnLabelString(localized("LC_READY"));
}

void PvpPreUI::changePlayerReadyStatus(int networkIndex) {
    if (networkIndex != kBoth) return changeRoleReadyStatus(networkIndex2NodeIndex(networkIndex));
    for (const int node : {0, 1}) changeRoleReadyStatus(node);
}

void PvpPreUI::changeToReadyState() {
    m_readyBtn->setBtnLabelString(localized("LC_ALREADY"));
    disableReadyButton();
    changeRoleReadyStatus(kOwnNode);
}

void PvpPreUI::disableReadyButton() {
    m_readyBtn->setAvailable(false);
    m_readyBtn->getButton()->setBright(false);
}

void PvpPreUI::chooseRoleId(int node) {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    const Protocols::PlayerInfo& player = match().getRoster().getPlayers()[networkIndex2NodeIndex(node)];
    const CharacterEntInfo* character = config.getCharacterEntInfoById(player.characterId);
    if (!character) return;
    ItemBoxWithText& box = *m_roleNodes[node].icon;
    box.setIconInfo(*config.getCellConfigInfo(character->visual.HeadIcon));
    box.getIcon()->setVisible(true);
    box.setStarNodeVisible(false);
}

void PvpPreUI::changeRoleReadyStatus(int node) {
    const bool isReady = match().isReady(networkIndex2NodeIndex(node));
    m_roleNodes[node].readyPicture->setPicture(isReady ? "UI/PvpLayer/Zhunbe2.png"
                                                       : "UI/PvpLayer/Zhuanbe1.png");
}

void PvpPreUI::onRoleChooseClick(ItemBoxTouchEventType event) {
    if (event != ItemBoxTouchEventType::clicked || !m_isTouchEnabled || !match().mayChangeHero()) return;
    const auto pick = [onRoleChanged = m_param.onRoleChanged, this](int id) {
        GameRecord::getInstance()->setCurRoleId(id, StageType::Normal, 0);
        WebServersGrowth::keepMainTeam();
        onRoleChanged();
        chooseRoleId(kOwnNode);
    };
    m_roleList = PvpRolePicker{
        .stage = StageType::Normal,
        .host = UITypeName::None,
        .currentId = GameRecord::getInstance()->getCurRoleId(StageType::Normal, 0),
        .onPicked = pick,
        .getMarkedId = [] { return -1; },
        .onRecruited =
            [](const std::string& characterId, int) {
                umengadapter::logEvent("FightUnlockID", characterId);
            }}.open();
}

void PvpPreUI::leave() {
    if (!isOnTop()) return;
    dismiss();
    m_param.onLeave();
}

// What lies above the list came from it, but for alerts: those may be the server's, and wait for their
// answer.
void PvpPreUI::dismiss() {
    m_isDismissed = true;
    unscheduleUpdate();
    const std::vector<RefPtr<ModuleUI>> opened(
        std::find(s_waitingStack.begin(), s_waitingStack.end(), m_roleList.get()), s_waitingStack.end());
    for (auto window = opened.rbegin(); window != opened.rend(); ++window)
        if (!dynamic_cast<AlertViewUI*>(window->get())) (*window)->closeWindow();
    closeWindow();
}

void PvpPreUI::onExit() {
    const RefPtr held(this);
    if (!std::exchange(m_isDismissed, true)) m_param.onClosed();
    ModuleUI::onExit();
}

void PvpPreUI::update(float dt) {
    const bool wasCounting = m_timeLeft > 0;
    m_timeLeft -= dt;
    if (wasCounting) {
        m_timeLabel->setString(std::to_string(static_cast<int>(std::ceil(std::max(m_timeLeft, 0.0f)))));
        if (m_timeLeft <= 0) disableReadyButton();
    } else if (m_timeLeft <= -kGraceTime) {
        unscheduleUpdate();
        m_param.onReadyTimeout();
    }
}

}  // namespace Orvanta
