/*
 * Runs a character's skill list, from building the rows to buying levels. showIn loads the layout
 * and initWithInfo fills it; a press on a row goes through onLevelUpPressed, which leads to the
 * advance popup, the offer of skill points or a purchase with copper. The advance and the purchase
 * both end in finishUpgrade, which writes the level to the record before it refreshes the row. The
 * one-key button takes another path: it upgrades through SkillUpgradeUtils at once and uploads
 * afterwards. Callbacks hold the list by RefPtr, so a late reply finds it alive.
 */
#include "features/characters/skills/SkillListNode.h"

#include "app/platform/analytics/PageEvents.h"
#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/CommonAlerts.h"
#include "engine/io/FileUtils.h"
#include "engine/ui/ListView.h"
#include "features/characters/skills/BuySkillPointNoticeLayer.h"
#include "features/characters/skills/SkillAdvanceLayer.h"
#include "features/characters/skills/SkillPoints.h"
#include "features/characters/skills/SkillRow.h"
#include "features/characters/skills/SkillUpgradeUtils.h"
#include "player/money/CoinShortage.h"
#include "player/money/CurrencyReports.h"
#include "player/money/DeedPrice.h"
#include "player/notices/GlobalObservableCenter.h"
#include "player/notices/RecordNotices.h"
#include "player/time/countDown.h"
#include "record/GameRecord.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersPlayer.h"
#include "server/functions/WebServersSkills.h"
#include "town/hub/MainTownScene.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

// Both upgrade paths pass this to a lock of their own; a press that the lock refuses is dropped.
constexpr long kPressLock = 500;
constexpr char kSource[] = "SkillUpUI";

// Skill "x" at level 3 is logged as "x-level3".
void logLevel(const char* event, const std::string& skillId, int level) {
    logEventWithCommonParams(event, {{"skillId-level", skillId + "-level" + std::to_string(level)}});
}

void teachAdvancingOnce() {
    static constexpr char kGuide[] = "guide_skill_ads";
    static constexpr char kDrama[] = "data/drama/guide_out_skill.txt";
    GameRecord& record = *GameRecord::getInstance();
    if (record.getIsCompletedByGuideId(kGuide)) return;
    // Marked before the upload and its reply, so further rows at an advance step, checked in the
    // same pass, don't start the guide again.
    record.setGuideStatus(kGuide, true);
    WebServersPlayer::uploadGuideStatusMap([](bool isOk) {
        // The reply may come when the town scene is gone, and the drama file may be absent; the
        // drama is skipped then.
        if (!isOk || !MainTownScene::getSelf() || !FileUtils::instance().fileExists(kDrama)) return;
        DramaManager& dramas = *DramaManager::getGlobalDramaManager();
        dramas.m_curGuideHelper = MainTownScene::getSelf();
        dramas.startPlayWorldDrama(kDrama);
    });
}

}  // namespace

// Replaces whatever the place holds: its children go first, so a layout that fails to load leaves
// it empty and gives null. The list is filled before it is added.
SkillListNode* SkillListNode::showIn(Node& place, int charInstanceId, SkillListType type) {
    place.removeAllChildren();
    SkillListNode* list =
        createFromCSB(type == SkillListType::CharacterWindow ? "UI/CharUI/skillListNode.csb"
                                                             : "UI/SkillUI/skillListNode.csb");
    if (!list) return nullptr;
    list->initWithInfo(charInstanceId, type);
    place.addChild(list);
    return list;
}

void SkillListNode::initWithInfo(int charInstanceId, SkillListType type) {
    m_charInstanceId = charInstanceId;
    bindInfoPanel();
    // Due points are taken in before the label is written, so it starts with the current number.
    SkillPoints::takeDue();
    _refreshTimeInfoLabel();
    fillRows(type);
    countDown(*this, SkillPoints::getNextTime, [this](int) { updateSkillPointInfoLabel(); });
}

void SkillListNode::registerNeedToGuideNode() {
    if (!m_parentGuideHelper) return;
    m_parentGuideHelper->registerNodeToGuideMap(m_returnBtn, "guide_skillListCloseBtn", "skillListCloseBtn");
    // The guide points at the first row's button; an empty list registers none.
    if (m_rows.empty()) return;
    m_parentGuideHelper->registerNodeToGuideMap(m_rows.front()->getButton(), "guide_skillLevelUpBtn1",
                                                "skillLevelUpBtn1");
}

void SkillListNode::OBS_RecordMoneyChanged() {
    const CharacterData* character = findCharacter();
    for (SkillRow* row : m_rows)
        if (character) row->refresh(*character);
}

const CharacterData* SkillListNode::findCharacter() const {
    return findRecord(GameRecord::getInstance()->m_characterDataMap, m_charInstanceId);
}

void SkillListNode::bindInfoPanel() {
    Node* panel = ChildBinder(this).g<Node*>("infoType2");
    panel->setVisible(true);
    ButtonWithLabel* oneKey = nullptr;
    bindChildren(panel, {bind("skillPointInfoLabel", m_skillPointInfoLabel),
                         bindOptional("one-key-up-bwl", oneKey), bindOptional("returnBtn", m_returnBtn)});
    using enum ButtonWithLabel::ColorType;
    // Each optional button is looked up first, and gets its label and handler just where the
    // layout has it.
    if (oneKey)
        bindChildren(panel, {labelledButton("one-key-up-bwl", "id_auto_up_skill", gold,
                                            [this] { _autoUpgradeSkill(); })});
    if (m_returnBtn)
        bindChildren(panel, {labelledButton("returnBtn", "Back", blue, [this] { onReturnTapped(); })});
}

void SkillListNode::onReturnTapped() {
    finishGuideStep();
    // Works on a copy, since the callback may drop this list and m_closeCallback with it.
    if (const auto close = m_closeCallback) close();
}

void SkillListNode::fillRows(SkillListType type) {
    auto* list = ChildBinder(this).g<ListView*>("listView");
    list->setDirection(ScrollView::Direction::none);
    list->setSwallowTouches(false);
    const CharacterData* character = findCharacter();
    // Limited to kRowCount rows, and 0 when the player doesn't own the character, which leaves the
    // list empty.
    const int count =
        character ? std::min(static_cast<int>(character->m_saveSkillMap.size()), SkillUpgradeUtils::kRowCount)
                  : 0;
    for (int index = 0; index < count; ++index)
        if (SkillRow* row = _initSkillInfoNode(*character, index, type)) list->pushBackCustomItem(row);
}

SkillRow* SkillListNode::_initSkillInfoNode(const CharacterData& character, int index, SkillListType type) {
    SkillRow* row = SkillRow::create(character, index, type);
    if (!row) return nullptr;
    // Reacts as the touch begins, not when it ends.
    row->getButton()->addTouchEventListener([this, row](Ref*, Widget::TouchEventType touch) {
        if (touch == Widget::TouchEventType::began) onLevelUpPressed(*row);
    });
    m_rows.push_back(row);
    if (row->isAtAdvanceStep()) teachAdvancingOnce();
    return row;
}

void SkillListNode::_refreshSkillListItemNode(SkillRow& row) {
    if (const CharacterData* character = findCharacter()) row.refresh(*character);
    if (row.isAtAdvanceStep()) teachAdvancingOnce();
}

void SkillListNode::updateSkillPointInfoLabel() {
    // The notice is updated when takeDue reports a change, the label on every call.
    if (SkillPoints::takeDue()) NoticeManager::getInstance()->updateSkillNotice();
    _refreshTimeInfoLabel();
}

void SkillListNode::_refreshTimeInfoLabel() {
    if (m_skillPointInfoLabel) m_skillPointInfoLabel->setString(SkillPoints::describe());
}

void SkillListNode::onLevelUpPressed(SkillRow& row) {
    const CharacterData* character = findCharacter();
    // The lock is tried last, so a press without a character doesn't use it up.
    if (!character || !s_levelUpLock.Lock(kPressLock)) return;
    const int level = character->getSkillLevelById(row.getSkillId());
    // A skill can't rise above the player's level: at player level 20 a skill at 19 may go to 20,
    // and one at 20 is refused.
    if (GameRecord::getUserLevel() <= level) {
        showNotice(localized("Please level up you team level!"));
        return;
    }
    finishGuideStep();
    // A reply to a former list may have raised it since this one was drawn.
    _refreshSkillListItemNode(row);
    // Tested before the points, so a row at an advance step opens its popup even with no skill
    // point left.
    if (row.isAtAdvanceStep()) return offerAdvance(row, level);
    if (GameRecord::getInstance()->getSC_CurSkillPoint() < 1) return offerSkillPoints();
    buyLevel(row, level);
}

void SkillListNode::offerAdvance(SkillRow& row, int level) {
    // The row is caught by reference and stays valid because the RefPtr holds the list, which
    // holds its rows.
    if (auto* popup = showWindow(SkillAdvanceLayer::create(row.getSkillId(), m_charInstanceId, level)))
        popup->m_advancedCallback = [list = RefPtr(this), &row, level] { list->finishUpgrade(row, level); };
}

void SkillListNode::offerSkillPoints() {
    if (auto* popup = showWindow(BuySkillPointNoticeLayer::create()))
        popup->m_boughtCallback = [list = RefPtr(this)] { list->_refreshTimeInfoLabel(); };
}

void SkillListNode::buyLevel(SkillRow& row, int level) {
    const int cost = SkillUpgradeUtils::getSkillLevelUpCost(level);
    if (!checkCanPayCost(cost, CoinType::Copper, false)) {
        showNoCoinAlert(CoinType::Copper, kSource);
        return;
    }
    // Level and cost are caught as they were at the press, so the reply books what was asked for
    // even if the record has moved on.
    const auto finish = [list = RefPtr(this), &row, level, cost](bool isOk) {
        if (!isOk) return;
        SkillPoints::restart();
        costCopper("Cost_SkillCoin", cost);
        list->finishUpgrade(row, level);
    };
    WebServersSkills::skillLevUpOnce(m_charInstanceId, row.getSkillId(),
                                     afterPaying(cost, CoinType::Copper, finish));
}

void SkillListNode::finishUpgrade(SkillRow& row, int formerLevel) {
    CharacterData* character = findRecord(GameRecord::getInstance()->m_characterDataMap, m_charInstanceId);
    if (!character) return;
    // Of two presses under way the later reply brings the higher level.
    const int level = std::max(clampedSum(formerLevel, 1), character->getSkillLevelById(row.getSkillId()));
    // With a former level of 4 and a record already at 7, the larger of 5 and 7 is kept, so a late
    // reply can't lower the skill.
    character->setSaveSkillData(row.getSkillId(), level);
    // Sent after the level is stored, so rows that refresh on it read the new one.
    GlobalObservableCenter::getInstance()->notifyRecordMoneyChanged();
    logLevel("Page_equipSkill_levBtn", row.getSkillId(), level);
    showVisibleBattlePointChangeEffect(true);
    // The record is up to date by now; a list that has left the screen skips the drawing and the
    // callback.
    if (!isRunning()) return;
    _refreshSkillListItemNode(row);
    row.celebrate(level - 1);
    _refreshTimeInfoLabel();
    if (const auto upgraded = m_skillUpgradedCallback) upgraded();
}

void SkillListNode::_autoUpgradeSkill() {
    if (!s_oneKeyLock.Lock(kPressLock)) return;
    const CharacterData* character = findCharacter();
    const std::vector<int> gained = SkillUpgradeUtils::autoUpgradeSkillImp(character);
    if (gained.empty()) return explainNoAutoUpgrade();
    // Called now for the levels just gained, and again after the upload below if the list is still
    // running.
    if (const auto upgraded = m_autoUpgradedCallback) upgraded();
    // The gains are looked up by the row's own index, not by its place in m_rows, which can differ
    // when a row failed to load.
    for (SkillRow* row : m_rows)
        if (gained[row->getIndex()] > 0)
            _playUpgradeSkillEffect(*row, character->getSkillLevelById(row->getSkillId()));
    _refreshTimeInfoLabel();
    // The new power is the server's to tell.
    serverSession().uploadCacheWebserversOper([list = RefPtr(this)](bool) {
        showVisibleBattlePointChangeEffect(true);
        if (list->isRunning() && list->m_autoUpgradedCallback) list->m_autoUpgradedCallback();
    });
}

void SkillListNode::explainNoAutoUpgrade() {
    const SkillUpgradeVerdict verdict = SkillUpgradeUtils::canAutoUpgradeSkillImp(findCharacter());
    // Two verdicts get an answer; any other ends without a word.
    if (verdict == SkillUpgradeVerdict::NoCopper) showNoCoinAlert(CoinType::Copper, kSource);
    if (verdict == SkillUpgradeVerdict::NoSkillPoint) offerSkillPoints();
}

// Expects the record to hold the raised level already, as the row is redrawn from it.
void SkillListNode::_playUpgradeSkillEffect(SkillRow& row, int level) {
    logLevel("Page_equipSkill_levBtn_auto", row.getSkillId(), level);
    _refreshSkillListItemNode(row);
    row.celebrate(level);
}

}  // namespace Orvanta
