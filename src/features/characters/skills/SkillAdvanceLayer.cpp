/*
 * Shows a skill with the material that its advance costs, and sends the advance to the server.
 * init stores the three keys, and showMaterial decides whether the advance button is available.
 * When the material is short, a tap on its box swaps this window for AdvanceMtSkipLayer. When the
 * server agrees, advance takes the material, closes the window and runs m_advancedCallback,
 * through which SkillListNode raises the level.
 */
#include "features/characters/skills/SkillAdvanceLayer.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/SkillInfoReader.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/Places.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "features/characters/skills/AdvanceMtSkipLayer.h"
#include "player/items/ItemBoxWithText.h"
#include "player/money/DeedPrice.h"
#include "record/GameRecord.h"
#include "record/types/Ingredient.h"
#include "server/functions/WebServersSkills.h"

namespace Orvanta {
namespace {

// Empty when the config has no step for this level or the step names no material.
std::optional<Ingredient> findMaterial(const std::string& skillId, int level) {
    const SkillAdvanceSingleData* step =
        ConfigDataManager::getInstance()->getSkillAdvanceSingleData(skillId, level);
    // Cut at the first comma, so of "a,b" just "a" counts; without a comma find gives npos and
    // substr keeps the whole text.
    const std::string first = step ? step->advanceMtIds.substr(0, step->advanceMtIds.find(',')) : "";
    if (first.empty()) return std::nullopt;
    return Ingredient::parseFromStr(first);
}

}  // namespace

bool SkillAdvanceLayer::init(const std::string& skillId, int charInstanceId, int level) {
    m_skillId = skillId;
    m_charInstanceId = charInstanceId;
    m_level = level;
    ButtonWithLabel* button = nullptr;
    if (!initWithLayout("UI/SkillUI/skillAdvanceLayer.csb",
                        {bind("advanceBtn", button), onTap("advanceBtn", [this] { advance(); }),
                         onTap("closeBtn", [this] { closeIfOnTop(); })}))
        return false;
    showSkill();
    const bool isEnough = showMaterial();
    button->setBtnLabelString(localized("Advance"));
    button->setAvailable(isEnough);
    return true;
}

void SkillAdvanceLayer::showSkill() {
    const SkillCompositeInfo* skill = findSkill(m_skillId);
    if (!skill) return;
    const CharacterData* character =
        findRecord(GameRecord::getInstance()->m_characterDataMap, m_charInstanceId);
    // The recorded level wins; m_level stands in if the character isn't found.
    const int level = character ? character->getSkillLevelById(m_skillId) : m_level;
    const ChildBinder children(m_rootNode);
    pictureIn(m_rootNode, "skillIconNode", 0.65f)->setPicture(skill->iconFileName);
    children.g<Label*>("skillNameLabel")->setString(localized(skill->title));
    // The gain per level times the level goes into the description: 5 per level at level 3 gives
    // 15.
    children.g<OrvantaRichLabel*>("skillDescLabel")
        ->setString(localized(skill->description, clampedProduct(skill->skillPerLevAdd, level)));
}

bool SkillAdvanceLayer::showMaterial() {
    ItemBoxWithText* box = nullptr;
    OrvantaRichLabel* count = nullptr;
    Node* plus = nullptr;
    bindChildren(m_rootNode, {bind("mtBox", box), bind("numLabel", count), bind("addSpr", plus)});
    const std::optional<Ingredient> material = findMaterial(m_skillId, m_level);
    box->setVisible(material.has_value());
    plus->setVisible(material && !isIngredientEnough(*material));
    if (!material) return false;

    showAdvanceMaterial(*box, material->id);
    const bool isEnough = isIngredientEnough(*material);
    const int owned = GameRecord::getInstance()->getItemInfoItemCount(material->id);
    // When the material is short, the owned number turns red: with 2 of 5, the 2 is red and the
    // rest keeps its colour.
    count->setString(localized(isEnough ? "%d/%d" : "[fontColor=255#0#0]%d[]/%d", owned, material->count));
    if (isEnough) return true;
    // The id is copied into the callback, as material ends with this method.
    box->m_touchCallback = [this, id = material->id](ItemBoxWithText*, ItemBoxTouchEventType event) {
        if (event == ItemBoxTouchEventType::clicked) showWhereToGet(id);
    };
    return false;
}

void SkillAdvanceLayer::showWhereToGet(const std::string& materialId) {
    if (!isOnTop()) return;
    closeWindow();
    showWindow(AdvanceMtSkipLayer::create(materialId, m_skillId, m_charInstanceId, m_level));
}

void SkillAdvanceLayer::advance() {
    if (!isOnTop()) return;
    const std::optional<Ingredient> material = findMaterial(m_skillId, m_level);
    // Captured by value for the reply, so what is taken is the price at the tap; without a
    // material the list is empty.
    const DeedMaterials price(material ? std::vector{*material} : std::vector<Ingredient>());
    WebServersSkills::skillAdvance(m_charInstanceId, m_skillId, [popup = RefPtr(this), price](bool isOk) {
        if (!isOk) return;
        // Taken before the callback, so that the refresh it sets off in the skill list sees the
        // reduced stock.
        price.take();
        popup->closeWindow();
        // Moved out of the popup first, so it runs once at most.
        if (const auto advanced = std::exchange(popup->m_advancedCallback, nullptr)) advanced();
    });
}

}  // namespace Orvanta
