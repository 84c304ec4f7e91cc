#include "modes/pvp/worldmatch/GuessLayer.h"

#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/CommonAlerts.h"
#include "engine/render/Sprite.h"
#include "modes/pvp/worldmatch/WorldMatchSingleInfoNode.h"
#include "player/money/CoinShortage.h"
#include "player/notices/RecordViews.h"
#include "server/functions/WebServersWorldMatch.h"

namespace Orvanta {

namespace {

const FollowsRecord<GuessLayer> kStays([](GuessLayer&) {});

constexpr int kStakes = 3;
constexpr int kSlots = 8;

}  // namespace

bool GuessLayer::init(const std::vector<SinglePlayerInfo>& candidates, SchedulePhase phase,
                      const std::string& betRecordId, const std::vector<int>& stakes) {
    m_phase = phase;
    m_stakes = stakes;
    if (!initWithLayout(
            "UI/WorldMatch/guessLayer.csb",
            {onTap("closeBtn", [this] { closeIfOnTop(); }), bind("betBtn", m_betBtn),
             labelledButton("betBtn", "id_bet", ButtonWithLabel::ColorType::gold, [this] { bet(); })}))
        return false;

    for (int number = 1; number <= kStakes; ++number) showStake(number);
    showCandidates(candidates, betRecordId);
    if (m_chooseMark) makeReadOnly();
    return true;
}

void GuessLayer::showStake(int number) {
    const std::string labelName = "rewardLabel" + std::to_string(number);
    const int* stake = findRecordAt(m_stakes, number - 1);
    const ChildBinder children(m_rootNode);
    auto* label = children.g<Node*>(labelName);
    auto* box = children.g<CheckBox*>("checkBox" + std::to_string(number));
    label->setVisible(stake);
    box->setVisible(stake);
    if (!stake) return;

    bindChildren(m_rootNode, {showText(labelName, std::to_string(*stake))});
    box->setTag(number);
    box->addEventListener([this, number](Ref*, CheckBox::EventType event) { chooseStake(number, event); });
    m_checkBoxes.push_back(box);
}

void GuessLayer::chooseStake(int number, CheckBox::EventType event) {
    m_stakeNumber = event == CheckBox::EventType::selected ? number : -1;
    for (CheckBox* box : m_checkBoxes) box->setSelected(box->getTag() == m_stakeNumber);
}

void GuessLayer::showCandidates(std::vector<SinglePlayerInfo> candidates, const std::string& betRecordId) {
    std::erase_if(candidates, [](const SinglePlayerInfo& player) { return player.recordId.empty(); });
    for (int index = 0; index < kSlots; ++index) {
        auto* slot =
            ChildBinder(m_rootNode).g<WorldMatchSingleInfoNode*>("infoNode" + std::to_string(index + 1));
        const SinglePlayerInfo* player = findRecordAt(candidates, index);
        slot->setVisible(player);
        if (!player) continue;

        slot->initByData(*player);
        if (player->recordId == betRecordId) markSlot(*slot);
        auto* button = ChildBinder(slot).g<Widget*>("checkBtn");
        button->addClickEventListener([this, slot, player = *player](Ref*) {
            m_chosen = player;
            markSlot(*slot);
        });
        m_candidateButtons.push_back(button);
    }
}

void GuessLayer::markSlot(Node& slot) {
    if (!m_chooseMark) m_chooseMark = Sprite::create("UI/WorldMatch/xuanzhong.png");
    if (!m_chooseMark) return;
    m_chooseMark->removeFromParent();
    m_chooseMark->setPosition(-60, 13);
    slot.addChild(m_chooseMark, 0, "chooseSpr");
}

void GuessLayer::makeReadOnly() {
    for (CheckBox* box : m_checkBoxes) box->setEnabled(false);
    for (Widget* button : m_candidateButtons) button->setTouchEnabled(false);
    m_betBtn->setAvailable(false);
}

void GuessLayer::bet() {
    if (m_isOpen && !m_isOpen()) {
        showNotice(localized("id_cant_bet"));
        return closeIfOnTop();
    }
    if (m_stakeNumber < 1) return showNotice(localized("id_no_bet_coin"));
    if (m_chosen.recordId.empty()) return showNotice(localized("id_no_bet_player"));
    const int stake = m_stakes[m_stakeNumber - 1];
    if (!checkCanPayCost(stake, CoinType::Copper, false)) {
        showNoCoinAlert(CoinType::Copper, "");
        return;
    }

    WebServersWorldMatch::guessWorldMatch(
        static_cast<int>(m_phase), m_chosen.recordId, m_chosen.name, m_chosen.iconIndex, m_stakeNumber,
        [window = RefPtr(this)](bool isOk, const std::vector<GuessRecordData>& bets) {
            if (!isOk) return;
            if (window->m_resultCallback) window->m_resultCallback(bets);
            window->closeWindow();
        });
}

}  // namespace Orvanta
