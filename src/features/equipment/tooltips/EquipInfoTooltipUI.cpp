/*
 * Shows a tooltip for a piece of equipment, either one the player owns or just its kind. showTip
 * finds the data, fill writes the texts and stretches the background, and only then is the tip
 * placed and added. m_instanceId is -1 for a mere kind, and decides whether the button leads to
 * reinforcing or just closes. One kept tip serves every call, and showTip clears its callbacks, so
 * a caller has to set them after showTip.
 */
#include "features/equipment/tooltips/EquipInfoTooltipUI.h"

#include "app/platform/analytics/PageEvents.h"
#include "config/LocaleManager.h"
#include "config/PackDataMangaer.h"
#include "config/tables/EquipTables.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/labels/getRarityColor.h"
#include "core/windows/DarkMaskLayer.h"
#include "engine/director/Director.h"
#include "engine/render/Sprite.h"
#include "features/equipment/EquipLookups.h"
#include "features/equipment/KeptNode.h"
#include "features/equipment/growth/EquipFuncLayer.h"
#include "features/equipment/tooltips/EquipTexts.h"
#include "features/equipment/tooltips/PassingTooltip.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/types/BattlePoint.h"

namespace Orvanta {
namespace {

// The background is this much lower when the button is hidden.
constexpr float kButtonRoom = 40;
// For so long after showTip a touch doesn't close the tip. The button and hiddenTip don't wait for
// it.
constexpr long kLeastMilliseconds = 400;

const PlayerScoped kForget(KeptNode<EquipInfoTooltipUI>::forget);

// The piece's own value goes before that of its kind; with neither it is 0.
int valueOf(const EquipData* equip, int EquipData::*own, const EquipBaseDataInfo* kind,
            int EquipBaseDataInfo::*common) {
    if (equip) return equip->*own;
    return kind ? kind->*common : 0;
}

// Each line takes the base value and the full one. Without an owned piece both come from the kind,
// so an Atk of 30 is passed as 30 and 30.
std::string describeValues(const EquipData* equip, const EquipBaseDataInfo& kind) {
    using namespace equip_texts;
    using Tip = EquipInfoTooltipUI;
    return powerLine(Tip::getVisualBattlePoint(equip, &kind)) +
           valueLine("Atk", Tip::getBaseAtk(equip, &kind), Tip::getAtk(equip, &kind)) +
           valueLine("Skill", Tip::getBaseSkill(equip, &kind), Tip::getSkill(equip, &kind)) +
           valueLine("Hp", Tip::getBaseHp(equip, &kind), Tip::getHp(equip, &kind)) +
           valueLine("Def", Tip::getBaseDef(equip, &kind), Tip::getDef(equip, &kind)) + effectLines(kind) +
           jobLine(kind);
}

}  // namespace

EquipInfoTooltipUI* EquipInfoTooltipUI::getInstance() {
    return KeptNode<EquipInfoTooltipUI>::get();
}

void EquipInfoTooltipUI::showTip(const Vec2& world, int instanceId, const std::string& equipId) {
    EquipInfoTooltipUI* tip = getInstance();
    if (!tip) return;
    // Callbacks left from the last showing are dropped without being called.
    tip->m_closeCallback = tip->m_reinforceSuccessCallback = nullptr;
    // Unlocked first, so that the time starts anew even if the last lock is still running.
    tip->m_closeLock.Unlock();
    tip->m_closeLock.Lock(kLeastMilliseconds);
    const EquipBaseDataInfo* kind = findEquipKindOf(instanceId);
    // An instance that isn't found counts as none, and equipId then names the kind. If that fails
    // too, nothing is shown.
    tip->m_instanceId = kind ? instanceId : -1;
    if (!kind) kind = findEquipKind(equipId);
    if (!kind) return;
    // m_instanceId must be set by now, as the button's text depends on it.
    tip->fill(findEquip(tip->m_instanceId), *kind);

    // The character window's list must stay in sight.
    Vec2 finger = world;
    // In a window 1280 wide, a finger at 900 is beyond 740 and counts as 300.
    if (____is_in_equip_layer && finger.x > Director::instance().getWinSize().width / 2 + 100)
        finger.x -= 600;
    // The size is read after fill, which changes it with the texts. The place is in world
    // coordinates, so the tip's own position is taken off for its child.
    tip->m_rootNode->setPosition(placeTooltip(finger, tip->m_background->getContentSize()) -
                                 tip->getPosition());
    // A tip already on top is only filled and placed anew.
    if (!tip->isOnTop()) addWithoutMask(tip);
    tip->setAllGlobalZOrder(getTooltipZOrder(*tip));
}

// Does nothing unless the tip is on top, and runs the close callback if there is one.
void EquipInfoTooltipUI::hiddenTip() {
    if (EquipInfoTooltipUI* tip = getInstance()) tip->close();
}

std::string EquipInfoTooltipUI::getNameStr(const EquipData* equip, const EquipBaseDataInfo* kind) {
    const std::string name = kind && kind->itemData ? localized(kind->itemData->ItemName) : "";
    if (!equip) return name;
    // The level shows from 2 on: level 1 adds nothing, level 2 adds "+2".
    return equip->m_titleA + name + (equip->m_level >= 2 ? "+" + std::to_string(equip->m_level) : "");
}

// An owned piece has a rarity of its own, which goes before that of its kind.
Color3B EquipInfoTooltipUI::_getRarityColor(const EquipData* equip, const EquipBaseDataInfo* kind) {
    if (equip) return getRarityColor(equip->m_rarity);
    return getRarityColor(kind && kind->itemData ? kind->itemData->Rarity : 0);
}

// With neither a piece nor a kind it is 1, not 0.
int EquipInfoTooltipUI::getVisualBattlePoint(const EquipData* equip, const EquipBaseDataInfo* kind) {
    if (equip) return equip->getVisualBattlePoint();
    return kind ? calcBattlePoint(kind->Atk, kind->Def, kind->Hp, kind->Skill) : 1;
}

// A mere kind has no separate base, so its full value stands for it; the same holds for the three
// below.
int EquipInfoTooltipUI::getBaseAtk(const EquipData* equip, const EquipBaseDataInfo* kind) {
    return equip ? equip->getBaseAtk(kind) : getAtk(nullptr, kind);
}

int EquipInfoTooltipUI::getBaseDef(const EquipData* equip, const EquipBaseDataInfo* kind) {
    return equip ? equip->getBaseDef(kind) : getDef(nullptr, kind);
}

int EquipInfoTooltipUI::getBaseHp(const EquipData* equip, const EquipBaseDataInfo* kind) {
    return equip ? equip->getBaseHp(kind) : getHp(nullptr, kind);
}

int EquipInfoTooltipUI::getBaseSkill(const EquipData* equip, const EquipBaseDataInfo* kind) {
    return equip ? equip->getBaseSkill(kind) : getSkill(nullptr, kind);
}

int EquipInfoTooltipUI::getAtk(const EquipData* equip, const EquipBaseDataInfo* kind) {
    return valueOf(equip, &EquipData::m_atk, kind, &EquipBaseDataInfo::Atk);
}

int EquipInfoTooltipUI::getDef(const EquipData* equip, const EquipBaseDataInfo* kind) {
    return valueOf(equip, &EquipData::m_def, kind, &EquipBaseDataInfo::Def);
}

int EquipInfoTooltipUI::getHp(const EquipData* equip, const EquipBaseDataInfo* kind) {
    return valueOf(equip, &EquipData::m_hp, kind, &EquipBaseDataInfo::Hp);
}

int EquipInfoTooltipUI::getSkill(const EquipData* equip, const EquipBaseDataInfo* kind) {
    return valueOf(equip, &EquipData::m_skill, kind, &EquipBaseDataInfo::Skill);
}

bool EquipInfoTooltipUI::init() {
    const bool isBuilt = initWithLayout("UI/FuncMenuLayerRes/EquipUI/EquipInfoTipNode.csb",
                                        {
                                            bind("bg-image", m_background),
                                            bind("name-label", m_nameLabel),
                                            bind("kind-sprite", m_kindSprite),
                                            bind("attr-node", m_attrNode),
                                            bind("set-node", m_setNode),
                                            bind("forege-btn", m_button),
                                            bind("forege-btn/ReinforceLabel", m_buttonLabel),
                                            onTap("forege-btn", [this] { onBtnClicked(); }),
                                        });
    if (!isBuilt) return false;
    // The measures of the layout are kept, as fill counts from them each time. Counting from the
    // current ones would let the tip grow with each showing.
    m_baseSize = m_background->getContentSize();
    m_setNodeY = m_setNode->getPositionY();
    m_buttonY = m_button->getPositionY();
    setInOutMode(InOutType::Scale, 0);
    m_openSound = m_closeSound = "";
    m_maskOpacity = 0;
    // The lock can't be taken until the time set by showTip is over, so earlier touches are
    // swallowed without effect.
    swallowAllTouchEvent([this] {
        if (isOnTop() && m_closeLock.Lock(0)) close();
    });
    return true;
}

OrvantaRichLabel* EquipInfoTooltipUI::createRichlabel(int fontSize) const {
    // The node's x is the margin on both sides, less 20 in all: a width of 400 and an x of 20
    // leave 380.
    const float width = m_baseSize.width - 2 * m_attrNode->getPositionX() + 20;
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel("", static_cast<float>(fontSize), width);
    label->setDefaultOutLineSize(1);
    label->setAlignmentV(TextAlign::start);
    // Hung by its top left corner, so that longer text grows downwards, as fill expects.
    label->setAnchorPoint({0, 1});
    return label;
}

void EquipInfoTooltipUI::onBtnClicked() {
    if (!isOnTop()) return;
    leadsToReinforce() ? openReinforce() : close();
}

void EquipInfoTooltipUI::fill(const EquipData* equip, const EquipBaseDataInfo& kind) {
    m_nameLabel->setString(getNameStr(equip, &kind));
    m_nameLabel->setColor(_getRarityColor(equip, &kind));
    m_kindSprite->setPicture(equip_texts::partIcon(kind));
    // The height of the texts so far; all that lies below moves down by it. With values 120 high
    // and set text 60 high, the set node goes down 120 and the button 180. The background grows by
    // 180, or by 140 for a mere kind, which has no button.
    float height = showText(*m_attrNode, describeValues(equip, kind), TextAlign::center);

    const EquipSetInfo* set = findEquipSet(kind.equipSetId);
    m_setNode->setVisible(set);
    if (set) {
        m_setNode->setPositionY(m_setNodeY - height);
        const std::string progress = equip_texts::setProgress(
            *set, equip_texts::wearerOrLeader(equip), {.titleTag = "[fontColor=", .dividerShift = -28});
        height += showText(*m_setNode, progress, TextAlign::start);
    }

    m_buttonLabel->setString(localized(leadsToReinforce() ? "Reinforce" : "Ok"));
    m_button->setVisible(equip);
    m_button->setPositionY(m_buttonY - height);
    m_background->setContentSize({m_baseSize.width, m_baseSize.height + height - (equip ? 0 : kButtonRoom)});
}

float EquipInfoTooltipUI::showText(Node& place, const std::string& text, TextAlign alignment) {
    OrvantaRichLabel* label = createRichlabel(20);
    label->setAlignmentV(alignment);
    // The text has to be set before the height is read below.
    label->setString(text);
    // Takes away the label of the last showing.
    place.removeAllChildren();
    place.addChild(label, 0, "_a");
    return label->getContentSize().height;
}

// Needs an owned piece and the finished guide step; otherwise the button says "Ok" and closes.
bool EquipInfoTooltipUI::leadsToReinforce() const {
    return m_instanceId >= 0 && GameRecord::getInstance()->getIsCompletedByGuideId("guide_win_7");
}

void EquipInfoTooltipUI::openReinforce() {
    // A copy, because close() sets the member back to -1.
    const int instanceId = m_instanceId;
    EquipFuncLayer* window = EquipFuncLayer::getInstance();
    // Asked before the window is shown or added, as the steps below depend on how it was found.
    const bool isOpen = window->isRunning();
    PackDataMangaer::getInstance()->refreshCellData(ItemType::Material, UITypeName::None);
    if (!isOpen) {
        window->m_pendingEquipId = instanceId;
        window->m_openSound = "char_open";
        window->showAsync(nullptr);
    }
    // An open window keeps its opener's, unless this one brings its own.
    if (m_reinforceSuccessCallback || !isOpen)
        window->m_reinforceSuccessCallback = m_reinforceSuccessCallback;
    // Clears the reinforce callback, so the window must have been given it before this.
    close();
    if (s_darkFrame) s_darkFrame->setAllGlobalZOrder(kWindowZOrder);
    if (isOpen) {
        // The window is open but covered: the one on top goes, then it changes to this piece.
        if (!window->isOnTop()) popWindow();
        window->changeCurEquip(instanceId);
    } else {
        addModuleUI(window);
    }
    logEnterReinforcePage("EquipInfoTooltipUI");
}

void EquipInfoTooltipUI::close() {
    if (!isOnTop()) return;
    m_instanceId = -1;
    m_reinforceSuccessCallback = nullptr;
    // Taken out of the member before the call, so that it can't run a second time if it comes back
    // to the tip.
    if (const auto closed = std::exchange(m_closeCallback, nullptr)) closed();
    closeWindow();
}

}  // namespace Orvanta
