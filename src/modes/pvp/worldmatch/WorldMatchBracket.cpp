/*
 * Redraws the whole knockout from one ScheduleData at each call of show: it first puts slots and
 * lines back to blank, then walks the matches in the order of the list. A match's place in that
 * list, counted from 1, decides which slots, score node and bet button it fills. Child nodes are
 * looked up by name under the center node each time, and show stores the phase first because the
 * helpers read it.
 */
#include "modes/pvp/worldmatch/WorldMatchBracket.h"

#include "config/LocaleManager.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/render/Sprite.h"
#include "modes/pvp/worldmatch/WorldMatchSingleInfoNode.h"
#include "modes/pvp/worldmatch/WorldMatchSmallResultNode.h"
#include "record/types/WorldMatchInfo.h"

namespace Orvanta {

namespace {

constexpr int kSlots = 8;
constexpr int kLines = 14;
constexpr char kNoScore[] = "0:0";

// From which phase on a match without a result shows a score all the same.
bool isOverdue(int number, SchedulePhase phase) {
    // Matches 1 to 4 count from the quarter-finals on, 5 and 6 from the phase before the final, 7
    // from the finish. So match 5 is not overdue in SemiFinals (6) but is in BeforeFinal (7).
    return (number <= 4 && phase >= SchedulePhase::QuarterFinals) ||
           (number <= 6 && phase >= SchedulePhase::BeforeFinal) ||
           (number <= 7 && phase >= SchedulePhase::Finished);
}

bool isOnRightHalf(int number) {
    return number == 3 || number == 4 || number == 6;
}

bool hasWon(const SinglePlayerInfo& player, const SingleMatchData& match) {
    // An undecided match may have no winner's id and an empty place no player's id: without the
    // first test the two would count as equal.
    return !match.winRecordId.empty() && match.winRecordId == player.recordId;
}

}  // namespace

void WorldMatchBracket::show(const ScheduleData& schedule) {
    m_phase = SchedulePhase{schedule.curPhase};
    const std::vector<SingleMatchData>& matches = schedule.matchDataVec;
    // Slots that the list does not reach keep this blank; a power below zero is drawn as dashes.
    for (int slot = 1; slot <= kSlots; ++slot) showSlot(slot, {.power = -1});
    for (int line = 1; line <= kLines; ++line) showLine(line, false);
    showChampion(m_phase == SchedulePhase::Finished && !matches.empty() ? &matches.back() : nullptr);

    int number = 0, decided = 0;
    for (const SingleMatchData& match : matches) {
        ++number;
        // Match 1 fills slots 1 and 2, match 4 slots 7 and 8. From match 5 on the numbers pass
        // kSlots, and showSlot drops them.
        showSlot(2 * number - 1, match.playerInfoOne);
        showSlot(2 * number, match.playerInfoTwo);
        showScore(number, match);
        showBetButton(number, match);
        if (match.score.empty()) continue;
        ++decided;
        showLine(2 * decided - 1, hasWon(match.playerInfoOne, match));
        showLine(2 * decided, hasWon(match.playerInfoTwo, match));
    }
}

void WorldMatchBracket::showSlot(int slot, const SinglePlayerInfo& player) {
    if (slot > kSlots) return;
    ChildBinder(m_center)
        .g<WorldMatchSingleInfoNode*>("infoAllNode/infoNode" + std::to_string(slot))
        ->initByData(player);
}

void WorldMatchBracket::showLine(int line, bool isLit) {
    if (line > kLines) return;
    ChildBinder(m_center).g<Node*>("line/mt" + std::to_string(line))->setVisible(isLit);
}

void WorldMatchBracket::showScore(int number, const SingleMatchData& match) {
    auto* node = ChildBinder(m_center).optional<WorldMatchSmallResultNode*>("resultAllNode/smallResultNode" +
                                                                            std::to_string(number));
    if (!node) return;
    const bool isDecided = !match.score.empty();
    node->setVisible(isDecided || isOverdue(number, m_phase));
    // A score without a winner also shows as 0:0.
    node->initByData(isDecided && !match.winRecordId.empty() ? match.score : kNoScore);
    if (isDecided && isOnRightHalf(number))
        bindChildren(node, {showPicture("bg", "UI/WorldMatch/pvp_Bluepoint.png")});
}

void WorldMatchBracket::showBetButton(int number, const SingleMatchData& match) {
    const std::string name = "resultAllNode/jcBtn" + std::to_string(number);
    auto* button = ChildBinder(m_center).optional<ButtonWithLabel*>(name);
    if (!button) return;
    const bool isOpen = match.score.empty() && !traitsOf(m_phase).hasFights &&
                        !match.playerInfoOne.recordId.empty() && !match.playerInfoTwo.recordId.empty();
    button->setVisible(isOpen);
    button->setTouchEnabled(isOpen);
    button->setBtnLabelString(localized("id_guess"));
    // Every button calls the same m_onBet, with no word of which match was tapped.
    bindChildren(m_center, {onTap(name, m_onBet)});
}

void WorldMatchBracket::showChampion(const SingleMatchData* final) {
    Node* node = ChildBinder(m_center).g<Node*>("campionNode");
    node->setVisible(final);
    if (!final) return;

    const SinglePlayerInfo& champion =
        final->winRecordId == final->playerInfoOne.recordId ? final->playerInfoOne : final->playerInfoTwo;
    WorldMatchSmallResultNode* score = nullptr;
    bindChildren(
        node, {showText("nameLabel", champion.name), showText("powerLabel", std::to_string(champion.power)),
               bind("smallResultNode", score)});
    score->initByData(final->score);
    // show may run many times over the same node: without this the heads would pile up.
    if (Node* former = node->getChildByName("head")) former->removeFromParent();
    if (Sprite* head = Sprite::create(getWorldMatchHead(champion.iconIndex))) {
        node->addChild(head, 0, "head");
    }
}

}  // namespace Orvanta
