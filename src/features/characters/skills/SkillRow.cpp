#include "features/characters/skills/SkillRow.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/SkillInfoReader.h"
#include "core/audio/audio_utils.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/OutlinedLabels.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/Places.h"
#include "core/windows/ModuleUI.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/ImageView.h"
#include "features/characters/skills/SkillUpgradeUtils.h"
#include "player/money/Payment.h"
#include "record/GameRecord.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

constexpr int kBurstRow = 3;
constexpr float kWindowRowHeight = 102;
constexpr float kDescriptionZOrder = 1500;
constexpr float kDescriptionX = -144;
constexpr char kCoverWatch[] = "coverWatch";
constexpr Color4B kYellow{255, 255, 0};
constexpr Color3B kLockedTint{166, 166, 166};

// The story unlocks this one's skills, the team's level those of the others.
bool isLead(const CharacterData& character) {
    return character.m_infoId == SkillUpgradeUtils::kLeadCharacterId;
}

int countJumpingDigits(int number) {
    int digits = 1;
    for (; number % 10 == 9; number /= 10) ++digits;
    return digits;
}

}  // namespace

bool SkillRow::init(const CharacterData& character, int index, SkillListType type) {
    m_skillId = character.m_saveSkillMap[index].first;
    m_index = index;
    m_type = type;
    const SkillCompositeInfo* skill = findSkill(m_skillId);
    if (!skill || !Widget::init()) return false;
    m_root = layout_loader::load(type == SkillListType::CharacterWindow ? "UI/CharUI/SkillInfoNode.csb"
                                                                        : "UI/SkillUI/SkillInfoNode.csb");
    if (!m_root) return false;
    addChild(m_root);
    setName(m_skillId);

    const bool isTab = type == SkillListType::CharacterWindow;
    const LabelLook nameLook{.fontSize = 20, .color = isTab ? kYellow : Color4B(), .outline = isTab ? 2 : 3};
    bindChildren(
        m_root,
        {showTextIn("skillNameNode", localized(skill->title), nameLook),
         bindIn("skillLevelNode", m_levelLabel, {.fontSize = 20, .maxWidth = 250}),
         bindIn("skillCostNode", m_costLabel, {.fontSize = 20, .color = kYellow, .anchor = {0, 0.5f}}),
         bindIn("unlockNode", m_unlockLabel, {.fontSize = 25, .color = {255, 0, 0}, .outline = 3}),
         bind("levelUpBtn", m_button), bind("skillInfoExpIma", m_descriptionBack)});
    showIcon(character, *skill);
    fitToBoard();
    bindDescription();
    refresh(character);
    NoticeManager::getInstance()->registerNode(
        NoticeManager::getCharUICharSkillKey(character.m_saveInstanceId, m_skillId), m_root);
    return true;
}

void SkillRow::showIcon(const CharacterData& character, const SkillCompositeInfo& skill) {
    const ChildBinder children(m_root);
    Sprite* icon = pictureIn(m_root, "skillIconNode", 0.7f);
    icon->setPicture(skill.iconFileName);
    if (isLead(character) && SkillUpgradeUtils::isSkillLocked(character, m_skillId, m_index))
        icon->setColor(kLockedTint);
    if (m_index == kBurstRow)
        children.g<ImageView*>("skillIconFrame")->loadTexture("UI/Common/UI_SkillFrame2.png");
}

void SkillRow::fitToBoard() {
    const Size board = ChildBinder(m_root).g<Node*>("board")->getBoundingBox().size;
    const bool isTab = m_type == SkillListType::CharacterWindow;
    const float height = isTab ? board.height : kWindowRowHeight;
    m_root->setContentSize({board.width, height});
    setContentSize({board.width + (isTab ? 0 : m_descriptionBack->getContentSize().width), height});
}

void SkillRow::bindDescription() {
    m_descriptionBack->setScaleX(-1);
    m_descriptionBack->setPositionX(kDescriptionX);
    m_descriptionLabel = ChildBinder(m_root).optional<OrvantaRichLabel*>("descLabel");
    if (!m_descriptionLabel) createDescriptionLabel();
    showDescription(false);
    ChildBinder(m_root).g<Widget*>("descBtn")->addTouchEventListener(
        [this](Ref*, TouchEventType type) { showDescription(type == TouchEventType::began); });
}

void SkillRow::createDescriptionLabel() {
    const float width = m_descriptionBack->getContentSize().width;
    m_descriptionLabel = createOutlinedRichLabel("", 20, width - 50);
    m_descriptionLabel->setAnchorPoint({0, 0.5f});
    m_descriptionLabel->setPosition(m_descriptionBack->getPosition() + Vec2(15 - width / 2, 0));
    m_root->addChild(m_descriptionLabel, 0, "descLabel");
}

void SkillRow::showDescription(bool isShown) {
    const SkillCompositeInfo* skill = findSkill(m_skillId);
    if (isShown && skill)
        m_descriptionLabel->setString(localized(
            skill->description, Value(skill->visualDamageFactor * static_cast<float>(m_level)).asInt()));
    m_descriptionBack->setVisible(isShown);
    m_descriptionLabel->setVisible(isShown);
    m_root->setAllGlobalZOrder(isShown ? kDescriptionZOrder : getGlobalZOrder());
    if (isShown)
        hideWhenCovered();
    else
        unschedule(kCoverWatch);
}

// Another finger may open a popup, which lies lower than the description.
void SkillRow::hideWhenCovered() {
    const auto watch = [this, windows = ModuleUI::s_waitingStack.size()](float) {
        if (ModuleUI::s_waitingStack.size() > windows) showDescription(false);
    };
    schedule(watch, 0, kCoverWatch);
}

void SkillRow::refresh(const CharacterData& character) {
    m_level = character.getSkillLevelById(m_skillId);
    // Only a text with markup is made of single letters.
    const std::string level = localized("id_redLv_%d", m_level);
    m_levelLabel->setString(level.starts_with('[') ? level : "[]" + level);

    const int cost = SkillUpgradeUtils::getSkillLevelUpCost(m_level);
    m_costLabel->setString(std::to_string(cost));
    changeCoinLabelColor(m_costLabel, cost, CoinType::Copper);
    m_costLabel->getParent()->setVisible(!isAtAdvanceStep());
    m_button->setBtnLabelString(localized(isAtAdvanceStep() ? "Advance" : "upgrade"));
    if (const SkillCompositeInfo* skill = findSkill(m_skillId)) showLock(character, *skill);
}

void SkillRow::showLock(const CharacterData& character, const SkillCompositeInfo& skill) {
    const bool isUnlearnt = SkillUpgradeUtils::isSkillLocked(character, m_skillId, m_index);
    const bool isTooEarly = isUnlearnt && !isLead(character);
    m_unlockLabel->setVisible(isTooEarly);
    m_levelLabel->setVisible(!isTooEarly);
    if (isTooEarly)
        TTFLabelHelper::setShrinkString(m_unlockLabel, localized("unlock at %d", skill.unlockLevel), 140);

    const bool isLocked = isUnlearnt || GameRecord::getUserLevel() <= m_level;
    m_button->setColorType(isLocked ? getGrayColorType() : getYellowColorType());
    m_button->setTouchEnabled(!isLocked);
}

void SkillRow::celebrate(int number) {
    audio_utils::playUISound("gongfu");
    auto* back = m_root->getChild<Armature>("armBg");
    auto* head = m_root->getChild<Armature>("armHead");
    if (back && head) {
        for (const auto& [light, movement] : {std::pair(back, "Fang"), std::pair(head, "Yuan")}) {
            light->setGlobalZOrder(getGlobalZOrder() + 1);
            light->getAnimation()->play(movement);
        }
    }
    const std::vector<Label*> letters = m_levelLabel->getLetters();
    const int jumping = std::min(countJumpingDigits(number), static_cast<int>(letters.size()));
    for (auto letter = letters.end() - jumping; letter != letters.end(); ++letter)
        (*letter)->runAction(actions::jumpBy(0.25f, {}, 12, 1));
}

ButtonWithLabel::ColorType SkillRow::getGrayColorType() const {
    using enum ButtonWithLabel::ColorType;
    return m_type == SkillListType::CharacterWindow ? gray : purple;
}

ButtonWithLabel::ColorType SkillRow::getYellowColorType() const {
    using enum ButtonWithLabel::ColorType;
    return m_type == SkillListType::CharacterWindow ? gold : teal;
}

bool SkillRow::isAtAdvanceStep() const {
    return ConfigDataManager::getInstance()->getSkillAdvanceSingleData(m_skillId, m_level) != nullptr;
}

}  // namespace Orvanta
