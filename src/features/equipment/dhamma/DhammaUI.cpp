/*
 * Runs the window in which manuals gain levels and stages and get materials put into their slots.
 * A tap passes the m_takesInput check, DhammaManager decides whether the step is possible, and
 * either a request goes out or an alert or another window opens. m_takesInput is false while a
 * request runs and during the effects of an upgrade or a forging, so that no second step starts on
 * old numbers. m_kind is the selected manual; the drawing methods and the requests read it, and
 * the numbers are taken from the manager again at each redraw.
 */
#include "features/equipment/dhamma/DhammaUI.h"

#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/CallLater.h"
#include "core/base/ClampedNumbers.h"
#include "core/files/ResourceFiles.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/Places.h"
#include "core/text/NumberTexts.h"
#include "core/widgets/CoinIcon.h"
#include "core/windows/CommonAlerts.h"
#include "engine/armature/Armature.h"
#include "engine/text/Label.h"
#include "features/equipment/EquipLookups.h"
#include "features/equipment/ItemBoxLooks.h"
#include "features/equipment/WindowParts.h"
#include "features/equipment/dhamma/CombineItemUI.h"
#include "features/equipment/dhamma/DhammaLinks.h"
#include "player/money/CoinShortage.h"
#include "player/money/CurrencyReports.h"
#include "player/money/DeedPrice.h"
#include "player/money/Payment.h"
#include "player/money/showCopperCost.h"
#include "player/money/showCost.h"
#include "player/notices/GlobalObservableCenter.h"
#include "player/notices/RecordNotices.h"
#include "player/notices/RecordViews.h"
#include "player/rules/GuideStatus.h"
#include "record/GameRecord.h"
#include "record/types/BattlePoint.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersSkills.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

const FollowsRecord<DhammaUI> kFollows(&DhammaUI::showAnew);

using audio_utils::playUISound;

constexpr char kLayout[] = "UI/DhammaUI/DhammaLayer.csb";
constexpr float kNameScale = 0.8f;

DhammaManager& manuals() {
    return *DhammaManager::getInstance();
}

int ownedCopper() {
    return GameRecord::getInstance()->m_saveCopper;
}

std::array<int, 4> bonusesOf(int kind) {
    const Dhamma& manual = manuals().m_kinds[kind];
    return {manual.atk, manual.hp, manual.def, manual.skill};
}

std::array<int, 4> totalBonuses() {
    return {manuals().m_atk, manuals().m_hp, manuals().m_def, manuals().m_skill};
}

// The material itself, or one of its ingredients.
bool goesInto(const std::string& itemId, const std::string& materialId) {
    const ItemDataInfo* material = findItemRecord(materialId);
    const auto isIt = [&itemId](const MaterialCombineParam& part) { return part.materialId == itemId; };
    return itemId == materialId || (material && std::ranges::any_of(material->combine, isIt));
}

void announceGrowth() {
    showVisibleBattlePointChangeEffect(true);
    NoticeManager::getInstance()->updateDhammaNotice();
}

}  // namespace

// m_kind must be set first: updateSlots gets the kind as an argument, but updateUpgradeData reads
// the field.
void DhammaUI::updateData(int kind) {
    m_kind = kind;
    m_icons.select(kind);
    updateSlots(kind);
    updateUpgradeData(false);
}

// Keeps the selection but refreshes the icons of all manuals, since any of them may have changed.
void DhammaUI::showAnew() {
    updateSlots(m_kind);
    updateUpgradeData(true);
}

void DhammaUI::onIconClicked(int kind) {
    updateData(kind);
    // Arrows must compare with this manual, not with the one shown before. Coming from an attack
    // of 300 to one of 100, a rise to 120 would otherwise show no arrow.
    m_bonuses.remember(bonusesOf(kind));
    m_totals.remember(totalBonuses());
}

void DhammaUI::onUpBtnClicked(bool isForAll) {
    int cost = 0;
    // For all manuals, the cost is that of the first one that can rise, so it is only a lower
    // bound for what the server may spend.
    if (manuals().checkCanUpgradeLevel(m_kind, &cost, isForAll, true)) {
        requestUpgrade(isForAll, cost);
    } else if (manuals().isNotOfEnoughMoney(m_kind, isForAll)) {
        showNoCoinAlert(CoinType::Copper, "DhammaUI");
    } else {
        playUISound("dio_fail");
        // Copper has been ruled out above, so the level is the obstacle: the first text is for the
        // top level, the second for other limits such as the team's level.
        showAlert(localized(manuals().isMaxLevel(m_kind) ? "id_dhamma_upgrade_max_level_l"
                                                         : "id_dhamma_upgrade_max_level"));
    }
    finishGuideStep();
}

void DhammaUI::onForgeBtnClicked() {
    // Needs its initial value, because checkCanForge writes it only on refusal. The top stage is
    // asked about before the material, and missing material is reported before missing copper.
    bool isMaterialMissing = false;
    if (manuals().checkCanForge(m_kind, &isMaterialMissing)) {
        requestForge();
    } else if (manuals().isMaxForge(m_kind)) {
        showAlert(localized("id_dhamma_max_forge_level"));
    } else if (isMaterialMissing) {
        playUISound("didang_fail");
        showAlert(localized("id_cant_forge_dhamma"));
    } else if (manuals().isNotOfEnoughMoneyToForge(m_kind)) {
        showNoCoinAlert(CoinType::Copper, "DhammaUI");
    }
    finishGuideStep();
}

void DhammaUI::onSlotClicked(int slot) {
    const DhammaSlotStatus status = manuals().getSlotStatus(m_kind, slot);
    const ItemDataInfo* material = findItemRecord(manuals().getSlotMaterialId(m_kind, slot));
    if (status == DhammaSlotStatus::CanEquip) {
        requestEquipSlot(slot);
    } else if (status != DhammaSlotStatus::Equipped && material) {
        // Without a recipe the player is shown where to find the material; with one, the window
        // for combining opens. A filled slot or an unknown material does nothing.
        if (material->combine.empty())
            showWhereToGetMaterial(material->ItemID, 1, m_parentGuideHelper, 1);
        else
            showCombine(material->ItemID, slot);
    }
    // While an equip request runs, its reply ends the guide step instead; ending it here too would
    // count the same tap twice.
    if (m_takesInput) finishGuideStep();
}

void DhammaUI::setTotalBuff(int atk, int hp, int def, int skill) {
    m_totals.show(atk, hp, def, skill);
    // calcBattlePoint takes defence before hit points, the other way round from this method's own
    // parameters.
    m_powerLabel->setString(localized("id_total_power_%d", calcBattlePoint(atk, def, hp, skill)));
}

void DhammaUI::onEnter() {
    ModuleUI::onEnter();
    // If the layout failed to load there are no labels to update, so the window doesn't observe
    // anything.
    if (m_rootNode) GlobalObservableCenter::getInstance()->AddObserver(this);
}

void DhammaUI::onExit() {
    GlobalObservableCenter::getInstance()->RemoveObserver(this);
    ModuleUI::onExit();
}

void DhammaUI::preparePreload() {
    scanLayouts({kLayout});
}

void DhammaUI::registerNeedToGuideNode() {
    if (!m_rootNode) return;
    const std::pair<Node*, const char*> targets[] = {
        {m_levelButton, "dhammaLevel"},     {m_rootNode->getChildByName("close-btn"), "dhammaClose"},
        {m_slots.getBox(0), "dhammaSlot1"}, {m_slots.getBox(1), "dhammaSlot2"},
        {m_forgeButton, "dhammaCompose"},   {m_rootNode->getChildByName("auto-btn"), "oneKeyDhamma"}};
    for (const auto& [node, name] : targets) registerGuideTarget(*this, node, name);
}

void DhammaUI::OBS_materialChanged(const std::string& itemId) {
    const auto isConcerned = [&itemId](const std::string& materialId) {
        return goesInto(itemId, materialId);
    };
    // Ingredients count as well: gaining one can turn a slot's status into "can combine" although
    // the slot's own material hasn't changed.
    if (std::ranges::any_of(manuals().m_kinds[m_kind].curSlots, isConcerned)) updateSlots(m_kind);
}

// A reply's copper shows with the effect of that reply.
void DhammaUI::OBS_RecordMoneyChanged() {
    // While input is locked the labels wait; updateUpgradeData brings the copper up to date when
    // the new values are shown.
    if (!m_takesInput) return;
    updateCosts();
    NoticeManager::getInstance()->updateDhammaNotice();
}

void DhammaUI::initImp() {
    if (!bindLayout()) return;
    const ChildBinder children(m_rootNode);
    // Must exist before updateData below, which reaches updateCosts and dereferences it.
    m_levelCost = priceIn(m_rootNode, "cost-richlabel", getCoinIconPath(CoinType::Copper), 22);
    m_icons.bind(children.g<Node*>("d-node"), [this](int kind) { onIconTapped(kind); });
    m_slots.bind(children.g<Node*>("slots-node"), [this](int slot) {
        if (m_takesInput) onSlotClicked(slot);
    });
    m_bonuses.bind(children.g<Node*>("info-prop-node"));
    m_totals.bind(children.g<Node*>("total-prop-node"));
    OrvantaRichLabel& name = *m_curBox->getNameLabelRight();
    // Relative to the layout's position, so it may run only once per window.
    name.setPositionY(name.getPositionY() + 16);
    name.setScale(kNameScale);

    updateData(0);
    // Last, once boxes, labels and selection are in place; taps before this are ignored.
    m_takesInput = true;
    serverSession().uploadCacheWebserversOper([](bool) {});
}

bool DhammaUI::bindLayout() {
    const auto close = [this] {
        // A window lying above this one must be closed first.
        if (!isOnTop()) return;
        finishGuideStep();
        closeWindow();
    };
    return initWithLayout(kLayout, {
                                       bind("power-total-add-richlabel", m_powerLabel),
                                       bind("cur-icon-ib", m_curBox),
                                       bind("level-label", m_levelLabel),
                                       bind("total-money-label", m_copperLabel),
                                       bind("info-prop-node/a-arm", m_levelEffect),
                                       labelledButton("up-level-bwl", m_levelButton, "Upgrade",
                                                      whenFree([this] { onUpBtnClicked(false); })),
                                       labelledButton("forge-bwl", m_forgeButton, "Advance",
                                                      whenFree([this] { onForgeBtnClicked(); })),
                                       onTap("auto-btn", whenFree([this] { onUpBtnClicked(true); })),
                                       onTap("close-btn", whenFree(close)),
                                   });
}

void DhammaUI::onIconTapped(int kind) {
    if (!m_takesInput) return;
    // A locked manual is not selected; the tap leads to the hint about its unlock level.
    if (m_icons.isLocked(kind)) return showUpgradeTeamLevelLayer(DhammaManager::getUnlockLevel(kind));
    playUISound(m_icons.wasUnlockedHere(kind) ? "dhamma_click" : SoundID::SD_COMMON_CHOICE);
    onIconClicked(kind);
}

// The flag is read when the tap comes, not when the action is wrapped, so one wrapper serves the
// window's whole life.
std::function<void()> DhammaUI::whenFree(std::function<void()> action) {
    return [this, action = std::move(action)] {
        if (m_takesInput) action();
    };
}

void DhammaUI::updateUpgradeData(bool isForAll) {
    const DhammaManager& all = manuals();
    const Dhamma& manual = all.m_kinds[m_kind];
    setTotalBuff(all.m_atk, all.m_hp, all.m_def, all.m_skill);
    setCurBuff(manual.atk, manual.hp, manual.def, manual.skill);
    m_levelLabel->setString(localized("dhamma %d level", manual.curLevel));
    // After a single upgrade one icon is enough; after an upgrade of all, each level may be new.
    for (int kind = 0; kind < kDhammaKindCount; ++kind)
        if (isForAll || kind == m_kind) m_icons.refresh(kind);
    DhammaIcons::showManual(*m_curBox, m_kind, DhammaIcons::NamePadding::none);
    m_curBox->setNameLabelToRight();
    updateCosts();
}

void DhammaUI::updateSlots(int kind) {
    // The buttons are shared by all manuals, so they are registered again under the keys of the
    // selected one: "dh_1_u" and "dh_1_f" for kind 0.
    const std::string key = "dh_" + std::to_string(kind + 1);
    NoticeManager::getInstance()->registerNode(key + "_u", m_levelButton, {3, 1.5f});
    NoticeManager::getInstance()->registerNode(key + "_f", m_forgeButton, {4.5f, 2});
    m_slots.show(kind);
}

void DhammaUI::updateCosts() {
    m_copperLabel->setString(createCoinString(ownedCopper()));
    const Dhamma& manual = manuals().m_kinds[m_kind];
    const bool isMaxLevel = manuals().isMaxLevel(m_kind), isMaxForge = manuals().isMaxForge(m_kind);
    m_levelButton->setBtnLabelString(isMaxLevel ? "MAX" : localized("Upgrade"));
    setButtonActive(*m_levelButton, !isMaxLevel);
    // At the top level the price is shown as 0. The forge button has its price in its own label,
    // so there "MAX" takes the place of text and price together.
    showCopperCost(*m_levelCost, isMaxLevel ? 0 : manual.lvlCost);
    if (isMaxForge)
        m_forgeButton->setBtnLabelString("MAX");
    else
        showCost(*m_forgeButton, localized("Advance"), CoinType::Copper, manual.forgeCost);
    setButtonActive(*m_forgeButton, !isMaxForge);
}

// showRises also remembers the higher values, so a repeated call without growth shows no arrows.
void DhammaUI::checkAndShowUpArrowEffect() {
    m_totals.showRises(totalBonuses());
    m_bonuses.showRises(bonusesOf(m_kind));
}

void DhammaUI::requestUpgrade(bool isForAll, int cost) {
    m_takesInput = false;
    // The held reference keeps the window alive until the reply, even if it is closed meanwhile.
    // The copper is noted now, because the reply may already have lowered it by the time the
    // callback runs.
    const auto done = [this, held = RefPtr(this), isForAll, cost, before = ownedCopper()](bool isOk,
                                                                                          const ValueMap&) {
        m_takesInput = true;
        if (!isOk) return;
        setInnerLogicGuideStatus("guide_out_dhamma1");
        // The price of one manual is the least that was spent. With a cost of 100 and copper
        // falling from 1000 to 400, 600 is reported; if the copper hasn't moved yet, 100 is.
        const int paid = isForAll ? std::max(cost, clampedDifference(before, ownedCopper())) : cost;
        costCopper(isForAll ? "Cost_DhammaCoin_auto" : "Cost_DhammaCoin", paid);
        onUpgradeSuccess(isForAll);
    };
    // Only the single upgrade has a full price known in advance, so it alone goes through
    // afterPaying.
    isForAll ? WebServersSkills::autoUpgradeDhammaLevel(done)
             : WebServersSkills::upgradeDhammaLevel(m_kind, afterPaying(cost, CoinType::Copper, done));
}

void DhammaUI::onUpgradeSuccess(bool isForAll) {
    // Locks input again for the effect, after the reply had released it. The end of the bonus
    // pulse releases it.
    m_takesInput = false;
    if (isForAll) m_icons.playRaiseAll();
    const auto finish = [this] {
        m_takesInput = true;
        announceGrowth();
    };
    // This pulse has no callbacks; those of the manual's own bonuses below are enough. They change
    // the numbers at the peak and announce the growth at the end.
    m_totals.pulse({.factor = 1.25f});
    m_bonuses.pulse(
        {.factor = 1.25f, .atPeak = [this, isForAll] { updateUpgradeData(isForAll); }, .atEnd = finish});
    m_levelEffect->getAnimation()->play("FrameEf_Shengji");
    m_totals.playLights();
    m_bonuses.playLights();
    checkAndShowUpArrowEffect();
    playUISound("dhamma_upgradeSuccess");
}

void DhammaUI::requestForge() {
    m_takesInput = false;
    // The reply brings the next stage's slots.
    const auto& slots = manuals().m_kinds[m_kind].curSlots;
    // The ids before the first empty one: two ids followed by empty ones give 2, and five filled
    // slots give 5.
    const auto materialCount = static_cast<int>(std::ranges::find(slots, "") - slots.begin());
    const auto finish = [this, held = RefPtr(this), materialCount](bool isOk) {
        // After success input stays locked until onForgeSuccess has shown the new stage; after a
        // failure it is free at once.
        m_takesInput = !isOk;
        if (isOk) onForgeSuccess(materialCount);
    };
    const int cost = manuals().m_kinds[m_kind].forgeCost;
    WebServersSkills::forgeDhamma(m_kind, afterPaying(cost, CoinType::Copper, finish));
}

void DhammaUI::onForgeSuccess(int materialCount) {
    // With no material nothing flies and no arrival would be reported, so the new stage is shown
    // and input released right here.
    if (materialCount == 0) {
        updateData(m_kind);
        m_takesInput = true;
        announceGrowth();
        return playUISound("dhamma_forgeSuccess1");
    }
    playUISound("dhamma_forgeSuccess2");
    m_slots.flyInto(*m_curBox, materialCount, [this] {
        auto* glow = m_rootNode->getChild<Armature>("armBg");
        // If one of the nodes is missing, only the light and its sound are left out. The labels
        // must still follow, as their pulse releases the input.
        if (glow && m_rootNode->getChildByName("armHead")) {
            glow->getAnimation()->play("Jinjie2");
            playUISound("dhamma_upgradeSuccess");
        }
        runAfter(*this, 0.35f, [this] { doBombForgeLabels(); });
    });
}

void DhammaUI::doBombForgeLabels() {
    const Pulse pulse{.factor = 1.25f, .outSeconds = 0.12f, .backSeconds = 0.08f};
    m_totals.pulse(pulse);
    m_bonuses.pulse(pulse);
    const auto showStage = [this] {
        updateData(m_kind);
        m_takesInput = true;
    };
    // Of the three pulses this one alone has callbacks: the new stage appears and input returns at
    // the peak, the growth is announced at the end. kNameScale is passed because the label rests
    // at 0.8, not at 1.
    playPulse(*m_curBox->getNameLabelRight(),
              {1.2f, pulse.outSeconds, pulse.backSeconds, kNameScale, showStage, announceGrowth});
    checkAndShowUpArrowEffect();
}

void DhammaUI::requestEquipSlot(int slot) {
    // Without a server the manager checks and books the material itself, and the slots are redrawn
    // only if it did.
    if (isOfflineVer()) {
        if (manuals().equipSlot(m_kind, slot)) updateSlots(m_kind);
        return;
    }
    m_takesInput = false;
    // Kept from before the request, so the piece taken from the stock is the one that was asked
    // for, whatever the reply does to the slots.
    const std::string materialId = manuals().getSlotMaterialId(m_kind, slot);
    WebServersSkills::equipDhammaSlot(m_kind, slot, [this, held = RefPtr(this), slot, materialId](bool isOk) {
        m_takesInput = true;
        if (isOk) {
            playUISound("dhamma_putMaterial");
            // Before the redraw in onEquipSlotSuccess, which reads the mark and the stock from the
            // manager.
            manuals().takeSlotMaterial(m_kind, slot, materialId);
            onEquipSlotSuccess(slot);
        }
        // Runs after a failure too, so that the guide doesn't stay on a step whose tap has been
        // answered.
        finishGuideStep();
        showVisibleBattlePointChangeEffect(true);
    });
}

void DhammaUI::onEquipSlotSuccess(int slot) {
    updateData(m_kind);
    checkAndShowUpArrowEffect();
    // After the redraw, so that the box already shows the filled slot when the effect starts.
    m_slots.playFill(slot);
}

void DhammaUI::showCombine(const std::string& materialId, int slot) {
    CombineItemUI* popup = CombineItemUI::createByItemId(materialId);
    if (!popup) return;
    popup->attachToGuideParent(m_parentGuideHelper);
    popup->m_refreshCallback = [held = RefPtr(this)] { held->updateData(held->m_kind); };
    // Goes through the ordinary tap again, which reads the status anew: with the combined material
    // now owned, it leads to the equip request. Both callbacks hold a reference, so the window
    // outlives the popup's use of it.
    popup->m_useCallback = [held = RefPtr(this), slot] { held->onSlotClicked(slot); };
    addModuleUI(popup);
}

}  // namespace Orvanta
