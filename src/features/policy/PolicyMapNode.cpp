#include "features/policy/PolicyMapNode.h"

#include "core/base/FindRecord.h"
#include "core/base/Logging.h"
#include "core/files/ResourceFiles.h"
#include "core/layout/ChildBinder.h"
#include "features/activities/missions/MissionManager.h"
#include "features/policy/PolicyAtomNode.h"
#include "features/policy/PolicyColors.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

constexpr int kFirstLineAchievement = 4400;
constexpr Color3B kWhite{255, 255, 255};

void keepBestTotal(int total) {
    GameRecord& record = *GameRecord::getInstance();
    if (total <= record.statistics_policyColorMaxTimes) return;
    record.statistics_policyColorMaxTimes = total;
    // In the place of a lower total that may still wait.
    if (!isOfflineVer()) record.setTmpCacheStatisticsMap("statistics_policyColorMaxTimes", total);
    MissionManager::getInstance()->finishAchievementRow(kFirstLineAchievement, total);
}

}  // namespace

void PolicyMapNode::initAfterCSBLoaded() {
    if (std::exchange(m_isCsbInited, true)) return;
    Node* pieceRoot = nullptr;
    Node* lineRoot = nullptr;
    bindChildren(this, {bind("policyNodeRoot", pieceRoot), bind("lineNodeRoot", lineRoot)});
    for (Node* child : pieceRoot->getChildren()) {
        auto* piece = dynamic_cast<PolicyAtomNode*>(child);
        if (!piece) {
            LogError("PolicyMapNode", ("the board ends at what is no piece: " + child->getName()).c_str());
            break;
        }
        piece->initAfterCSBLoaded();
        m_pieces.push_back(piece);
    }
    for (Node* picture : lineRoot->getChildren()) {
        const auto line = PolicyLine::read(picture->getName(), static_cast<int>(m_pieces.size()));
        if (!line) continue;
        m_lines.emplace_back(*line).picture = picture;
        // From here on it is the colour that blinks; the layout may have numbered its nodes.
        picture->setTag(static_cast<int>(LogicColorType::None));
    }
}

void PolicyMapNode::showContent(const std::map<int, int>& content) {
    for (int slot = 0; slot < std::ssize(m_pieces); ++slot) {
        const int* id = findRecord(content, slot);
        m_pieces[slot]->refreshByInstanceId(id ? *id : PolicyAtomNode::kEmpty, RoleType::Policy, slot);
    }
}

PolicyAtomNode* PolicyMapNode::getAtomNode(int slot) const {
    return findRecordAt(m_pieces, slot) ? m_pieces[slot] : nullptr;
}

PolicyAtomNode* PolicyMapNode::getAtomNodeByInstanceId(int instanceId) const {
    const auto found = std::ranges::find_if(m_pieces, [instanceId](const PolicyAtomNode* piece) {
        return piece->getRoleType() != RoleType::Character && piece->getInstanceId() == instanceId;
    });
    return found == m_pieces.end() ? nullptr : *found;
}

void PolicyMapNode::checkLineMatch() {
    std::array<int, 4> counts{};
    int total = 0;
    for (const PolicyLine& line : m_lines) {
        const LogicColorType match = findMatch(line);
        showLine(line, match);
        if (int* count = findRecordAt(counts, static_cast<int>(match) - 1)) {
            ++*count;
            keepBestTotal(++total);
        }
    }
    if (m_countsCallback) m_countsCallback(counts[0], counts[1], counts[2], counts[3]);
}

LogicColorType PolicyMapNode::findMatch(const PolicyLine& line) const {
    const auto colorAt = [this](const PolicyLine::End& end) {
        const PolicyAtomNode& piece = *m_pieces[end.slot];
        return piece.getInstanceId() == PolicyAtomNode::kEmpty ? LogicColorType::None
                                                               : piece.getSideColor(end.side + 1);
    };
    return colorAt(line.from) == colorAt(line.to) ? colorAt(line.from) : LogicColorType::None;
}

void PolicyMapNode::showLine(const PolicyLine& line, LogicColorType match) {
    const bool isMatched = match != LogicColorType::None;
    for (const PolicyLine::End& end : {line.from, line.to})
        isMatched ? m_pieces[end.slot]->setBlink(end.side + 1)
                  : m_pieces[end.slot]->disableBlink(end.side + 1);

    Node& picture = *line.picture;
    const bool blinksSoAlready = picture.getTag() == static_cast<int>(match);
    picture.setTag(static_cast<int>(match));
    if (!isMatched) {
        picture.stopAllActions();
        picture.setColor(kWhite);
    } else if (!blinksSoAlready) {
        startPolicyBlink(picture, getPolicyTint(match, kWhite));
    }
}

}  // namespace Orvanta
