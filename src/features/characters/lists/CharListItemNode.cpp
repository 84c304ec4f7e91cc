/*
 * Fills one list row with a character, an aid or a formation entity, using a layout that depends
 * on the type. The create functions load the layout, then an init method looks the entity up in
 * the record and the config tables and writes its texts, stars and pictures. The writing helpers
 * skip a child that the layout lacks, so the same code serves different layouts. The touch
 * handlers share m_touchMoved, which tells a tap from a drag.
 */
#include "features/characters/lists/CharListItemNode.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/SkillInfoReader.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/loadWidget.h"
#include "core/layout/showChild.h"
#include "core/widgets/StarInfoNode.h"
#include "engine/actions/Actions.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/LoadingBar.h"
#include "features/characters/BaseAdds.h"
#include "features/policy/PolicyAtomNode.h"
#include "player/rules/RuleNames.h"
#include "record/GameRecord.h"
#include "record/types/AidEntData.h"
#include "record/types/PolicyEntData.h"

namespace Orvanta {

namespace {

// The farthest a finger may stray from where it came down for the touch still to count as a tap.
constexpr float kTapTolerance = 10;
constexpr float kIntroWidth = 300;

// How the row's labels look where its layout has none.
LabelLook textLook(float fontSize, const Color4B& color = {}, int outline = 2, float width = 0) {
    // Anchored at the middle of the left edge, so a longer text grows to the right and keeps its
    // start.
    return {.fontSize = fontSize,
            .color = color,
            .outline = outline,
            .anchor = {0, 0.5f},
            .fitWidth = width,
            .align = TextAlign::start};
}
const LabelLook kNameLook = textLook(26, {}, 3, 150);
const LabelLook kEntityNameLook = textLook(25, {0, 255, 255}, 2, 150);

ConfigDataManager& config() {
    return *ConfigDataManager::getInstance();
}

GameRecord& record() {
    return *GameRecord::getInstance();
}

const char* layoutOf(RoleType type) {
    if (type == RoleType::Aid) return "UI/Common/CharListItem4.csb";
    // Every type other than an aid or a formation entity gets the character layout.
    return type == RoleType::Policy ? "UI/Common/CharListItem2.csb" : "UI/Common/CharListItem1.csb";
}

void showRowPicture(Node& row, const char* name, const std::string& file) {
    if (auto* image = row.getChild<ImageView>(name)) image->loadTexture(file);
}

// Null when the row has no place for stars.
StarInfoNode* renewStars(Node& row, float scale) {
    Node* place = row.getChildByName("starsNode");
    if (!place) return nullptr;
    StarInfoNode* stars = StarInfoNode::create(4);
    stars->setScale(scale);
    // The old stars go first, or a row that is filled again would stack them.
    place->removeAllChildren();
    place->addChild(stars);
    return stars;
}

// One for each property that the piece raises, and always two at least.
std::vector<std::string> describeAdds(const PolicyEntInfo& info, const BaseAdds& adds) {
    // In the order of the stats and the adds, which share one index.
    constexpr const char* kKeys[] = {"Atk", "Def", "Hp", "Skill"};
    std::vector<std::string> lines;
    // The table's stat decides whether a line appears, but the number comes from the adds: a stat
    // of 30 with an add of 42 prints 42, and a stat of 0 prints nothing.
    for (std::size_t stat = 0; stat < std::min(adds.size(), info.stats.size()); ++stat)
        if (info.stats[stat] > 0) lines.push_back(localized(kKeys[stat]) + "+" + std::to_string(adds[stat]));
    lines.resize(2);
    return lines;
}

}  // namespace

CharListItemNode* CharListItemNode::createOwned(int instanceId, RoleType type) {
    auto* row = loadWidget<CharListItemNode>(layoutOf(type));
    if (!row) return nullptr;
    // The tag lets the list find the row by its instance id.
    row->setTag(instanceId);
    row->initByInstanceId(instanceId, type);
    return row;
}

CharListItemNode* CharListItemNode::createLocked(const std::string& characterId) {
    // Has a layout of its own, and no tag, since a locked character has no instance.
    auto* row = loadWidget<CharListItemNode>("UI/Common/CharListItem3.csb");
    if (row) row->initWhitUnlock(characterId);
    return row;
}

void CharListItemNode::initAfterCSBLoaded() {
    // A second call must not bind and set up the row again.
    if (m_isCsbInited) return;
    OVUIProtocol::initAfterCSBLoaded();
    Node* outline = nullptr;
    // The two children bound without bindOptional are required, and outline is used below without
    // a check. The optional ones may stay null, so each use of them is guarded.
    bindChildren(this,
                 {bind("BgChecked", outline), bind("listItemBg", m_listItemBg),
                  bindOptional("headNode", m_policyAtomNode), bindOptional("here_node/here", m_hereSprite),
                  bindOptional("hpInfoNode", m_hpInfoNode)});
    // The head's own button is turned off, which leaves the touch to the row.
    if (m_policyAtomNode) m_policyAtomNode->enableCharBtnTouch(false);
    if (m_hpInfoNode) m_hpInfoNode->setVisible(false);
    // The row takes its size from BgChecked, so a list can lay it out.
    setContentSize(outline->getBoundingBox().size);
    setTouchEnabled(true);
    // The touch is passed on, so that the list behind can scroll when a drag starts on a row.
    setSwallowTouches(false);
}

void CharListItemNode::initByInstanceId(int instanceId, RoleType type) {
    m_instanceId = instanceId;
    // Cleared first, because it serves as the sign of success: the show methods set it only after
    // they have found both the record and the table entry. When it stays empty, the head isn't
    // refreshed.
    m_entId.clear();
    if (type == RoleType::Character) showCharacter();
    if (type == RoleType::Aid) showAid();
    if (type == RoleType::Policy) showPolicyEnt();
    if (!m_entId.empty()) refreshPolicyAtomNode(instanceId, type);
}

void CharListItemNode::initWhitUnlock(const std::string& characterId) {
    m_instanceId = -1;
    const CharacterEntInfo* info = config().getCharacterEntInfoById(characterId);
    // For an unknown id the row keeps what it showed, but its instance id is already -1.
    if (!info) return;
    m_entId = info->Id;
    setNameLabelStr(info->visual.Title);
    setIntroLabelStr(localized(info->visual.Intro), false);
    showRowPicture(*this, "headImage", info->visual.HeadIcon);
    showChild(*this, "enableRecruit", false);
}

void CharListItemNode::setNameLabelStr(const std::string& key) {
    setText("nameLabelNode", localized(key), kNameLook);
}

void CharListItemNode::setIntroLabelStr(const std::string& key, bool isWide) {
    Node* place = getChildByName("descLabelNode");
    if (!place) return;
    Label* label = labelIn(*place, textLook(25, {}, 2, kIntroWidth));
    // isWide changes only this limit, kIntroWidth or 0; the rest of the look is the same.
    label->setMaxLineWidth(isWide ? kIntroWidth : 0);
    label->setString(localized(key));
}

void CharListItemNode::setJobLabelStr(const std::string& job) {
    setText("jobLabelNode", localized("job_" + job), textLook(20, {255, 180, 0}, 3, 80));
}

void CharListItemNode::setBattlePointStr(int battlePoint) {
    setText("bpLabelNode", std::to_string(battlePoint), textLook(24, {255, 128, 0}));
}

void CharListItemNode::setStarLevel(int level) {
    if (StarInfoNode* stars = renewStars(*this, 0.38f)) stars->setStarLevel(level);
}

void CharListItemNode::setStarLevelByRarity(int rarity) {
    if (StarInfoNode* stars = renewStars(*this, 0.35f)) stars->setStarLevelByRarity(rarity);
}

void CharListItemNode::setLevelAndPercent(int level, float percent) {
    // The bar and the level text are independent, so a layout may have just one of them. The
    // percentage runs to 100, not to 1.
    if (auto* bar = ChildBinder(this).optional<LoadingBar*>("levelNode/bg/loadingBar"))
        bar->setPercent(percent);
    setText("levelNode/level", localized("Lv%d", level), textLook(20));
}

void CharListItemNode::refreshPolicyAtomNode(int instanceId, RoleType type) {
    if (m_policyAtomNode) m_policyAtomNode->refreshByInstanceId(instanceId, type, -1);
}

void CharListItemNode::showHereIcon(bool isShown) {
    if (!m_hereSprite) return;
    // A running jump is stopped and the icon put back at its origin; otherwise a call in mid-jump
    // would leave it displaced, and repeated calls would pile up actions.
    m_hereSprite->stopAllActions();
    m_hereSprite->setVisible(isShown);
    m_hereSprite->setPosition(0, 0);
    // The jump has no offset, so each round ends where it began and the icon doesn't drift.
    if (isShown) m_hereSprite->runAction(actions::repeatForever(actions::jumpBy(1, {}, 20, 3)));
}

void CharListItemNode::showHpInfo(int percent) {
    if (!m_hpInfoNode) return;
    // A whole percentage below 1 counts as killed, so 1 is still alive and 0 isn't.
    const bool isKilled = percent < 1;
    setNodeGray(this, isKilled);
    // Must follow the graying of the whole row, so that the health display inside it keeps its
    // colors.
    setNodeGray(m_hpInfoNode, false);
    m_hpInfoNode->setVisible(true);
    showChild(*m_hpInfoNode, "killed", isKilled);
    if (!isKilled)
        for (const char* part : {"hpBar", "hpBg"}) showChild(*m_hpInfoNode, part, true);
    if (auto* bar = m_hpInfoNode->getChild<LoadingBar>("hpBar")) bar->setPercent(static_cast<float>(percent));
}

void CharListItemNode::setItemEquiped(bool isEquiped) {
    m_equiped = isEquiped;
    // Layouts without spr_equiped show this by the same look that setIsChecked uses; there the
    // later of the two calls decides what is seen, while both flags are kept.
    getChildByName("spr_equiped") ? showChild(*this, "spr_equiped", isEquiped) : showChosenLook(isEquiped);
}

void CharListItemNode::setIsChecked(bool isChecked) {
    m_checked = isChecked;
    showChosenLook(isChecked);
}

bool CharListItemNode::isTouchIn(const Vec2& world) const {
    // Only the background counts as a hit, not the row's full size, which comes from BgChecked.
    // The touch is first turned into the row's coordinates.
    return m_listItemBg && m_listItemBg->getBoundingBox().containsPoint(convertToNodeSpace(world));
}

bool CharListItemNode::onTouchBegan(Touch* touch, Event* event) {
    // Each new touch starts as a possible tap.
    m_touchMoved = false;
    return Widget::onTouchBegan(touch, event);
}

// The row scrolls along with the finger, so it counts from where that came down.
void CharListItemNode::onTouchMoved(Touch* touch, Event* event) {
    Widget::onTouchMoved(touch, event);
    // Never reset during a touch: a finger that strays 12 and returns to 3 still counts as having
    // dragged.
    if (touch->getLocation().distance(getTouchBeganPosition()) > kTapTolerance) m_touchMoved = true;
}

void CharListItemNode::onTapped() {
    if (!m_touchMoved && m_clickCallback) m_clickCallback(this);
}

void CharListItemNode::showCharacter() {
    const CharacterData* character = findRecord(record().m_characterDataMap, m_instanceId);
    const CharacterEntInfo* info =
        character ? config().getCharacterEntInfoById(character->m_infoId) : nullptr;
    if (!info) return;
    m_entId = info->Id;
    m_battlePoint = character->getVisualBattlePoint();
    // A title saved with the character takes precedence over the table's.
    setNameLabelStr(character->m_saveTitle.empty() ? info->visual.Title : character->m_saveTitle);
    setJobLabelStr(getJobTypeString(info->CharacterType));
    setBattlePointStr(m_battlePoint);
    setStarLevel(character->m_saveStarLevel);
    // Level and progress are the team's, so all character rows show the same ones. The factor
    // turns a fraction into the bar's percentage: 0.25 becomes 25.
    setLevelAndPercent(record().m_teamLevel, record().getTeamLevelExpPercentage() * 100);
}

void CharListItemNode::showAid() {
    const AidEntData* aid = findRecord(record().m_aidEntDataMap, m_instanceId);
    const AidEntInfo* info = aid ? config().getAidEntInfoById(aid->m_infoId) : nullptr;
    if (!info) return;
    m_entId = info->Id;
    showRowPicture(*this, "headIcon", info->visual.HeadIcon);
    // The table's power plus the last of the aid's base adds.
    setText("fightScore", std::to_string(clampedSum(info->power, getAidBaseAdds(aid, info).back())),
            textLook(20, {255, 160, 0}, 3));
    if (const auto* skill = findSkill(info->SkillId))
        setText("skillName", localized(skill->title), textLook(20, {255, 102, 0}, 3));
    // An aid without an owner shows its own title, description and stars; otherwise showOwner has
    // already written those of the character.
    if (!showOwner(aid->m_saveRelatedInstanceId)) {
        setText("nameLabelNode", localized(info->visual.Title), kEntityNameLook);
        setIntroLabelStr(info->visual.Desc, true);
        setStarLevel(aid->m_starLevel);
    }
    // Comes last, because it replaces the description in either case, with or without an owner.
    if (!info->aidSingleDesc.empty()) setIntroLabelStr(localized(info->aidSingleDesc), true);
}

void CharListItemNode::showPolicyEnt() {
    const PolicyEntData* piece = record().getPolicyEntDataByInstanceId(m_instanceId);
    const PolicyEntInfo* info = record().getPolicyEntInfoByInstanceId(m_instanceId);
    // The piece's own data and its table entry are both needed; without either the row is left
    // alone and m_entId stays empty.
    if (!piece || !info) return;
    m_entId = info->Id;
    if (!showOwner(piece->m_saveRelatedInstanceId)) {
        setText("nameLabelNode", localized(info->Title), kEntityNameLook);
        setIntroLabelStr(info->Desc, true);
        setStarLevelByRarity(info->Rarity);
    }
    const BaseAdds adds = getPolicyBaseAdds(piece, info);
    // Relies on the adds holding exactly these four values in this order.
    const auto [atk, def, hp, skill] = adds;
    // Attack weighs 4, health a half, defense and skill 1. With attack 10, defense 5, health 21
    // and skill 3 the sum is 58.5, and the cast shows 58.
    setText("power-label", std::to_string(static_cast<int>(skill + def + 0.5 * hp + 4.0 * atk)));
    int number = 0;
    for (const std::string& line : describeAdds(*info, adds))
        if (auto* label = getChild<OrvantaRichLabel>("att" + std::to_string(++number) + "-richlabel"))
            label->setString(line);
}

// An aid or a piece that belongs to a character goes by that character. False when it is nobody's.
bool CharListItemNode::showOwner(int charInstanceId) {
    // An id that matches no character means no owner; nothing is written then, and the caller
    // fills in the entity's own texts.
    const CharacterData* owner = findRecord(record().m_characterDataMap, charInstanceId);
    if (!owner) return false;
    setText("nameLabelNode", localized(owner->m_saveTitle), kEntityNameLook);
    setStarLevel(owner->m_saveStarLevel);
    if (const CharacterEntInfo* info = config().getCharacterEntInfoById(owner->m_infoId))
        setIntroLabelStr(localized(info->visual.Intro), true);
    return true;
}

void CharListItemNode::setText(const std::string& place, const std::string& text, const LabelLook& look) {
    // The place may be a path such as levelNode/level, not just the name of a direct child.
    Node* node = ChildBinder(this).optional<Node*>(place);
    if (!node) return;
    Label* label = labelIn(*node, look);
    label->setString(text);
}

void CharListItemNode::showChosenLook(bool isShown) {
    // Both parts change together, for the checked state and, in some layouts, the equipped one.
    showChild(*this, "arm_bg", isShown);
    showChild(*this, "arm_here", isShown);
}

}  // namespace Orvanta
