#include "modes/pvp/arena/ChooseOppUI.h"

#include "app/platform/analytics/umengadapter.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/RichTextMarkup.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/CommonAlerts.h"
#include "engine/render/Sprite.h"
#include "engine/ui/ListView.h"
#include "modes/pvp/ArenaEntry.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "player/money/CoinShortage.h"
#include "player/money/DeedPrice.h"
#include "player/notices/RecordViews.h"
#include "player/time/countDown.h"
#include "record/GameRecord.h"
#include "record/StringDefine.h"
#include "record/types/OfflineOppEntData.h"
#include "record/types/PvpOppProfileData.h"
#include "server/functions/WebServersArena.h"
#include "server/transport/ScreenWait.h"

namespace Orvanta {

namespace {

const FollowsRecord<ChooseOppUI> kFollows(&ChooseOppUI::showFightsLeft);

constexpr int kCards = 3;
constexpr int kTeamSize = 3;

struct Offer {
    const char* textKey;
    const char* parameter;
    CoinType coin;

    int getPrice() const { return getWholeParam(parameter, 1); }

    // Else the player is offered what is missing.
    bool isAffordable() const {
        if (checkCanPayCost(getPrice(), coin, false)) return true;
        showNoCoinAlert(coin, "");
        return false;
    }
};

constexpr Offer kNewOpponents{"Refresh", "pvpRefresh_a", CoinType::Copper};
constexpr Offer kEndOfCoolDown{"id_pvp_fightNow", "pvpResetAttackCost", CoinType::Gold};

GameRecord& record() {
    return *GameRecord::getInstance();
}

int getFightsLeft() {
    return std::max(
        clampToInt(std::int64_t{record().getSC_MaxPvpEnterTimes()} - record().getSC_CurPvpEnterTimes()), 0);
}

// False for a character that the tables lack.
bool showCharacter(ItemBoxWithText& box, const std::string& infoId) {
    const CharacterEntInfo* info = ConfigDataManager::getInstance()->getCharacterEntInfoById(infoId);
    if (!info) return false;
    box.setIconWithFile(info->visual.HeadIcon);
    box.setColorLevelByRarity(info->visual.Rarity);
    box.setIconZOrderUp(true);
    return true;
}

}  // namespace

bool ChooseOppUI::init(int rank) {
    m_rank = rank;
    const auto close = [this] {
        umengadapter::popPage(StringDefine::MAIN_SIGNIN_UI);
        closeIfOnTop();
    };
    if (!initWithLayout(
            "UI/PvpLayer/PvpChallengeLayer.csb",
            {onTap("closeBtn2", close), bind("refreshBtn", m_refreshBtn), bind("cdTimeInfoText", m_cdLabel),
             onTap("refreshBtn", [this] { m_isCoolingDown ? buyEndOfCoolDown() : buyOpponents(); })}))
        return false;
    for (int number = 1; number <= kCards; ++number)
        m_cards.push_back(ChildBinder(m_rootNode).g<Node*>("FileNode_" + std::to_string(number)));

    showPrice();
    showFightsLeft();
    showOwnLineup();
    for (Node* card : m_cards) card->setVisible(false);
    _refreshList(Refresh::free);

    countToNextFight();
    return true;
}

void ChooseOppUI::showFightsLeft() {
    bindChildren(m_rootNode,
                 {showText("enterTimeInfoText", localized("id_pvp_enterTimes_info_%d_%d",
                                                          record().getVipLev(), getFightsLeft()))});
    // The first has nobody to fight.
    m_refreshBtn->setAvailable(m_rank != 1 && getFightsLeft() >= 1);
}

void ChooseOppUI::showOwnLineup() {
    auto member = record().m_pvpCharMap.begin();
    int power = 0;
    for (int number = 1; number <= kTeamSize; ++number) {
        auto* box = ChildBinder(m_rootNode).g<ItemBoxWithText*>("charNode_" + std::to_string(number));
        if (member == record().m_pvpCharMap.end()) {
            box->getBg()->setVisible(false);
            box->setFrameWithFile("UI/Common/UI_FrameBg6.png");
            continue;
        }
        const CharacterData& character = (member++)->second;
        showCharacter(*box, character.m_infoId);
        power = clampedSum(power, character.getVisualBattlePoint());
    }
    bindChildren(m_rootNode, {showText("combatNumberText", std::to_string(power))});
}

void ChooseOppUI::_refreshList(Refresh refresh) {
    if (m_rank == 1) return showChampionsRewards();

    const DeedPrice price(refresh == Refresh::paid ? kNewOpponents.getPrice() : 0, kNewOpponents.coin);
    const auto show = [wait = ScreenWait(), window = RefPtr(this), refresh, price](
                          bool isOk, const std::vector<PvpOppProfileData>& opponents) {
        // Those who are there stay.
        if (refresh == Refresh::paid && !isOk) return;
        price.take();
        for (Node* card : window->m_cards) card->setVisible(false);
        if (opponents.empty()) showNotice(localized("id_pvp_not_find_opp"));
        for (std::size_t i = 0; i < std::min(opponents.size(), window->m_cards.size()); ++i)
            window->showOpponent(*window->m_cards[i], opponents[i]);
    };
    WebServersArena::getPvpOppList(show, static_cast<int>(refresh));
}

void ChooseOppUI::showChampionsRewards() {
    constexpr RewardListLook kLook{.maxWidth = 500,
                                   .boxScale = 0.84f,
                                   .cellScale = 0.94f,
                                   .gap = 16,
                                   .hasTooltips = true,
                                   .hasNames = false,
                                   .offset = {8, -2}};
    constexpr float kShiftShare = 0.3f;

    const ChildBinder children(m_rootNode);
    children.g<Node*>("No1Node")->setVisible(true);
    if (Node* mail = children.optional<Node*>("No1Node/mailBtn")) mail->setVisible(false);
    auto* list = children.g<ListView*>("No1Node/rewardListView");
    const std::vector<PvpRewardData>& table = ConfigDataManager::getInstance()->m_pvpRewardList;
    if (table.empty()) return;
    fillRewardList(*list, table.front().rewards, kLook);
    list->setPositionX(list->getPositionX() - kShiftShare * list->getContentSize().width);
}

void ChooseOppUI::showOpponent(Node& card, const PvpOppProfileData& opponent) {
    card.setVisible(true);
    for (std::size_t i = 0; i < kTeamSize; ++i) {
        auto* box = ChildBinder(&card).g<ItemBoxWithText*>("infoNode/headIconNode_" + std::to_string(i + 1));
        box->setVisible(i < opponent.charInfoIds.size() && showCharacter(*box, opponent.charInfoIds[i]));
    }
    bindChildren(&card, {showText("nameText", withoutMarkup(opponent.playerName)),
                         showText("gangNameText", withoutMarkup(opponent.guildName)),
                         showText("rankNumberText", std::to_string(opponent.rank)),
                         showText("combatNumberText", std::to_string(opponent.totalPower)),
                         onTap("infoNode/fightBtn", [this, opponent] { fight(opponent); })});
}

void ChooseOppUI::fight(const PvpOppProfileData& opponent) {
    if (m_isCoolingDown) return showNotice(localized("id_pvp_cding"));
    if (getFightsLeft() < 1) return showNotice(localized("id_pvp_enterTime_over"));
    if (!canEnterArena()) return showNotice(localized("id_pvp_no_team"));

    WebServersArena::getOppCharMap(opponent.recordId, [wait = ScreenWait(), window = RefPtr(this), opponent](
                                                          bool isOk, const WebServersArena::OppTeam& team) {
        if (!isOk || !window->isRunning()) return;
        // A fight against nobody would be won at once.
        if (team.empty()) return showNotice(localized("id_pvp_not_find_opp"));
        enterArenaFight(opponent.recordId, opponent.playerName, team);
    });
}

void ChooseOppUI::buyOpponents() {
    if (!kNewOpponents.isAffordable()) return;
    _refreshList(Refresh::paid);
}

void ChooseOppUI::buyEndOfCoolDown() {
    if (!kEndOfCoolDown.isAffordable()) return;
    const DeedPrice price(kEndOfCoolDown.getPrice(), kEndOfCoolDown.coin);
    WebServersArena::clearPvpEnterCD([window = RefPtr(this), price](bool) {
        price.take();
        record().m_nextPvpCanEnterTime = 0;
        window->countToNextFight();
    });
}

void ChooseOppUI::countToNextFight() {
    // Its last second belongs to the rest.
    countDown(
        *this, [] { return std::int64_t{record().m_nextPvpCanEnterTime} + 1; },
        [this](int seconds) { showRest(seconds); });
}

void ChooseOppUI::showRest(int seconds) {
    const bool isCoolingDown = seconds > 0;
    if (std::exchange(m_isCoolingDown, isCoolingDown) != isCoolingDown) showPrice();
    m_cdLabel->setVisible(isCoolingDown);
    m_cdLabel->setString(isCoolingDown ? localized("id_pvp_cding") + getCommonTimeStrHMSwithDot(seconds - 1)
                                       : "");
}

void ChooseOppUI::showPrice() {
    const Offer& offer = m_isCoolingDown ? kEndOfCoolDown : kNewOpponents;
    m_refreshBtn->setImageAndCast(localized(offer.textKey), offer.coin, std::to_string(offer.getPrice()));
}

}  // namespace Orvanta
