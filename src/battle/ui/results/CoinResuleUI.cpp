/*
 * Shows the win screen of a coin stage and credits what was dropped. Building the screen is what
 * hands out the rewards: init credits the drops, shows the copper among them and adds one to the
 * passed coin stages. The ways out are prepared at once but offered when the title's first
 * animation has ended.
 */
#include "battle/ui/results/CoinResuleUI.h"

#include "battle/ui/results/WinExits.h"
#include "config/ConfigDataManager.h"
#include "core/base/CallLater.h"
#include "core/base/SelfPlay.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/Places.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/armature/Armature.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/text/Label.h"
#include "features/activities/missions/StatisticsManager.h"
#include "player/money/CurrencyReports.h"
#include "record/GameRecord.h"
#include "stages/MainRoad.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

constexpr BonusSource kFromCoinStage = 9;

// Answers the copper among them.
int creditDrops() {
    int copper = 0;
    // Each entry is a reward and how often it dropped. Drops of the currency type are summed as
    // copper: 3 drops of a reward worth 200 add 600. A reward that names no item is analysed but
    // neither credited nor counted.
    for (const auto& [reference, count] : stageSession().getDropItemIdMap()) {
        analyseRewardBonus(reference, kFromCoinStage, "Get_CoinStageRewardsCoin");
        const RewardDataInfo& reward = ConfigDataManager::getInstance()->getRewardInfoMapByName(reference);
        if (reward.ItemId.empty()) continue;
        GameRecord::getInstance()->getACacheRewards(reference, count);
        if (reward.Type == ItemType::Currency) copper += count * reward.RewardNum;
    }
    if (copper > 0) bonusCopper("Get_CoinStageCoin", copper);
    return copper;
}

}  // namespace

CoinResuleUI* CoinResuleUI::create() {
    return createObject<CoinResuleUI>();
}

// Constructor and destructor are defined here, where WinExits is a complete type, which destroying
// m_exits needs.
CoinResuleUI::CoinResuleUI() = default;
CoinResuleUI::~CoinResuleUI() = default;

bool CoinResuleUI::init() {
    m_rootNode = layout_loader::load("UI/StageSuccessUI/CoinSuccessLayer.csb");
    // Must stay ahead of the crediting, so that a missing layout hands out nothing. Each
    // successful init credits the drops, so there should be one per win.
    if (!m_rootNode) return false;
    inheritGlobalZOrder(kBattleUiZOrder);
    addChild(m_rootNode);
    showTotal(creditDrops());
    StatisticsManager::getInstance()->addPassCoinLvlTimes(1);
    m_exits = std::make_unique<WinExits>(*this, *m_rootNode, WinReport(kMaxStars), nullptr);
    // When the game plays itself, nobody is there to tap, so the way to the main screen is taken
    // right away.
    if (playsWholeGame()) m_exits->onToMainBtnClicked();

    auto* title = ChildBinder(m_rootNode).g<Armature*>("winArm");
    // The callback uses m_exits, which therefore has to be made before the title starts to play.
    playToEnd(*title, "", [this, animation = title->getAnimation()] {
        animation->playWithIndex(1);
        m_exits->offer([] {});
    });
    return true;
}

void CoinResuleUI::showTotal(int copper) {
    Label* label = labelIn(m_rootNode, "coinLabelNode", {.fontSize = 40, .color = {255, 255, 0}});
    label->setString(std::to_string(copper));
    // Hidden at first so that the total doesn't show ahead of its fade, which starts after 0.8 s
    // and is done after 1 s.
    label->setVisible(false);
    runAfter(*this, 0.8f, [label] { showFadingIn(*label, 0.2f); });
}

}  // namespace Orvanta
