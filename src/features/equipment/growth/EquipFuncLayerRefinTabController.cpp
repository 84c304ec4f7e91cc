#include "features/equipment/growth/EquipFuncLayerRefinTabController.h"

#include "config/LocaleManager.h"
#include "config/tables/EquipTables.h"
#include "core/audio/audio_utils.h"
#include "core/base/CallLater.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/windows/CommonAlerts.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/ui/LoadingBar.h"
#include "features/equipment/EquipLookups.h"
#include "features/equipment/GrowthEffects.h"
#include "features/equipment/ItemBoxLooks.h"
#include "features/equipment/WindowParts.h"
#include "features/equipment/growth/EquipFuncLayer.h"
#include "features/equipment/growth/EquipFuncMgr.h"
#include "player/notices/RecordNotices.h"
#include "player/rules/GuideStatus.h"
#include "record/types/EquipData.h"

namespace Orvanta {
namespace {

// The plainest first.
std::vector<SmallBagItemModel> listSparePieces() {
    std::vector<SmallBagItemModel> spares;
    for (const int id : EquipFuncMgr::getInstance()->getAllEatableEquip())
        if (const EquipBaseDataInfo* kind = findEquipKindOf(id)) spares.push_back({id, kind->itemData});
    std::stable_sort(spares.begin(), spares.end(),
                     [](const auto& a, const auto& b) { return a.item->Rarity < b.item->Rarity; });
    return spares;
}

std::string describeExp(const EquipData& equip, const RefiningProgress& progress, int gain) {
    if (gain <= 0) return localized("%d/%d", progress.rest, progress.need);
    return localized(equip.m_exp < 1
                         ? "[fontColor=255#255#255]%d[fontColor=30#255#0](+%d)[fontColor=255#255#255]/%d"
                         : "[fontColor=255#255#255]%d[fontColor=30#255#0]+%d[fontColor=255#255#255]/%d",
                     progress.rest, gain, progress.need);
}

}  // namespace

void EquipFuncLayerRefinTabController::onStartup() {
    Node* lines = nullptr;
    bindChildren(
        &m_panel,
        {
            bind("equip-icon", m_equipBox),
            bind("u-arm", m_successEffect),
            bind("coll-arm", m_fillEffect),
            bind("attTotalNode", lines),
            bind("exp-richlabel", m_expLabel),
            bind("LoadingBar_0", m_previewBar),
            bind("LoadingBar_1", m_currentBar),
            labelledButton("auto-up-bwl", m_fillButton, "id_yjtj", guided([this] { autoPutMaterial(); })),
            labelledButton("up-bwl", m_refinButton, "Refin", guided([this] { onReinforceBtnClicked(); })),
        });
    const ChildBinder children(&m_panel);
    for (int slot = 0; slot < kSlotCount; ++slot) {
        const std::string number = std::to_string(slot);
        children(&m_slotBoxes[slot], "slot_" + number)(&m_flyers[slot], "a" + number);
        onBoxClick(*m_slotBoxes[slot], guided([this, slot] { onCostItemBoxClicked(slot); }));
    }
    m_slotScale = m_slotBoxes.front()->getScale();
    m_props.startup(lines);
}

void EquipFuncLayerRefinTabController::onRegisterGuide() {
    registerGuideTarget(m_window, m_refinButton, "equipRefinBtn");
    registerGuideTarget(m_window, m_fillButton, "equipRefinBtnAuto");
    registerGuideTarget(m_window, m_slotBoxes.front(), "equipRefinSlot1");
}

void EquipFuncLayerRefinTabController::refreshUI() {
    checkCostEquipValid();
    m_window.selectHeadItems({m_window.getCurEquipId()});
    const EquipData* equip = m_window.getCurEquip();
    if (equip) {
        EquipData next = *equip;
        if (!EquipFuncMgr::getInstance()->isMaxRefinLevel(equip->m_level)) {
            ++next.m_level;
            next.clientFakeProperty();
        }
        m_props.refreshLines(*equip, next, false);
    } else {
        m_props.showTitleText(true);
    }
    refreshEquipBox(equip);
    refreshSlots();
    refreshExp(equip);
}

bool EquipFuncLayerRefinTabController::checkCanRefin(bool showsAlert) const {
    const auto refuse = [showsAlert](const char* key) {
        if (showsAlert) showAlert(localized(key));
        return false;
    };
    const EquipData* equip = m_window.getCurEquip();
    if (!equip) return refuse("id_refin_put_equip");
    if (EquipFuncMgr::getInstance()->isMaxRefinLevel(equip->m_level))
        return refuse("id_max_refin_equip_level");
    return std::ranges::any_of(m_costEquipIds, [](int id) { return id >= 0; }) ||
           refuse("id_refin_put_m_equip");
}

void EquipFuncLayerRefinTabController::onCostItemBoxClicked(int slot) {
    m_curSlot = slot;
    m_slotBoxes[slot]->setBagNodeIsChecked(true);
    showBagLayer();
    if (!m_window.getCurEquip()) showAlert(localized("id_jl_putequip"));
}

void EquipFuncLayerRefinTabController::autoPutMaterial() {
    m_costEquipIds.fill(-1);
    std::ranges::copy(EquipFuncMgr::getInstance()->getAllEatableEquip(kSlotCount, m_window.getCurEquipId()),
                      m_costEquipIds.begin());
    m_fillEffect->getAnimation()->play("jinglian");
    refreshUI();
}

void EquipFuncLayerRefinTabController::onReinforceBtnClicked() {
    if (!checkCanRefin(true)) return;
    const int equipId = m_window.getCurEquipId();
    EquipFuncMgr::getInstance()->reqRefin(
        equipId, {m_costEquipIds.begin(), m_costEquipIds.end()},
        [this, held = RefPtr(&m_window), equipId, eaten = m_costEquipIds](bool isOk) {
            if (isOk) onRefinSuccess(equipId, eaten);
        });
}

// Slots outlive a visit: their pieces may be sold or worn by now.
void EquipFuncLayerRefinTabController::checkCostEquipValid() {
    for (int& id : m_costEquipIds) {
        EquipData* piece = findEquip(id);
        if (!piece || id == m_window.getCurEquipId() || piece->getEquipCharInstanceId() >= 0) id = -1;
    }
}

void EquipFuncLayerRefinTabController::refreshEquipBox(const EquipData* equip) {
    m_equipBox->getBg()->setVisible(equip);
    m_equipBox->getIcon()->setVisible(equip);
    if (equip) return showEquipInBox(*m_equipBox, *equip);
    clearBox(*m_equipBox);
    m_equipBox->setFrameWithFile(kEmptyFrame);
}

void EquipFuncLayerRefinTabController::refreshSlots() {
    for (int slot = 0; slot < kSlotCount; ++slot)
        showSlot(*m_slotBoxes[slot], findEquip(m_costEquipIds[slot]), kAddPicture);
    m_slotBoxes[m_curSlot]->setBagNodeIsChecked(true);
    if (m_picker) m_picker->getBagNode().setAllGetEffectShow({m_costEquipIds.begin(), m_costEquipIds.end()});
}

void EquipFuncLayerRefinTabController::refreshExp(const EquipData* equip) {
    const auto show = [this](const std::string& text, float current, float preview) {
        m_expLabel->setString(text);
        m_currentBar->setPercent(current);
        m_previewBar->setPercent(preview);
    };
    const EquipFuncMgr& growth = *EquipFuncMgr::getInstance();
    if (!equip) return show("", 0, 0);
    if (growth.isMaxRefinLevel(equip->m_level)) return show(localized("Max"), 100, 100);
    const int gain = growth.getEatExp(m_costEquipIds);
    const RefiningProgress progress =
        growth.getRefiningLevelByTotalExp(equip->m_refiningExp, equip->m_rarity);
    const auto need = static_cast<float>(std::max(progress.need, 1));
    const auto rest = static_cast<float>(progress.rest);
    show(describeExp(*equip, progress, gain), rest / need * 100,
         (rest + static_cast<float>(gain)) / need * 100);
}

int EquipFuncLayerRefinTabController::findSlotOf(int instanceId) const {
    const auto found = std::ranges::find(m_costEquipIds, instanceId);
    return found == m_costEquipIds.end() ? -1 : static_cast<int>(found - m_costEquipIds.begin());
}

void EquipFuncLayerRefinTabController::showBagLayer() {
    if (!m_picker) createPicker();
    if (!m_picker) return;
    runAfter(*m_picker, 0.5f, [] { sendDramaEvent("EquipLayer_refinBagLayerShow"); });
    if (m_picker->isOnTop()) return;
    m_picker->attachToGuideParent(m_window.m_parentGuideHelper);
    registerGuideTarget(m_window, m_picker->getCloseButton(), "equipRefinMtCloseBtn");
    m_picker->getBagNode().refreshData(listSparePieces());
    ModuleUI::addWithoutMask(m_picker.get());
}

void EquipFuncLayerRefinTabController::createPicker() {
    m_picker = RefPtr(SmallBagUI::create());
    if (!m_picker) return;
    m_picker->setInOutMode(InOutType::Left, 0.14f);
    SmallBagNode& bag = m_picker->getBagNode();
    bag.m_selectCallback = [this] { onBagItemSelected(); };
    bag.m_itemCreatedCallback = [this](int index, ItemBoxWithText* box) { onBagItemCreateOne(index, box); };
}

void EquipFuncLayerRefinTabController::onBagItemSelected() {
    const SmallBagItemModel* picked = m_picker->getBagNode().getSelectItemData();
    if (!picked) return;
    const int id = picked->instanceId;
    if (id == m_window.getCurEquipId()) return showAlert(localized("id_cant_eat_the_refin_equip"));

    const int holder = findSlotOf(id);
    if (holder == m_curSlot) {
        m_costEquipIds[holder] = -1;
    } else if (holder < 0) {
        m_costEquipIds[m_curSlot] = id;
        play_XF_Zb_effect(m_curSlot);
        if (const int empty = findSlotOf(-1); empty >= 0) m_curSlot = empty;
    } else {
        std::swap(m_costEquipIds[holder], m_costEquipIds[m_curSlot]);
        play_XF_Zb_effect(m_curSlot);
        if (m_costEquipIds[holder] >= 0) play_XF_Zb_effect(holder);
    }
    refreshUI();
}

void EquipFuncLayerRefinTabController::onBagItemCreateOne(int index, ItemBoxWithText* box) {
    box->setGetEffctShow(findSlotOf(m_picker->getBagNode().getItemData(index)->instanceId) >= 0);
    if (index == 0) registerGuideTarget(m_window, box, "equipRefinMt1");
    if (GuideHelper* guide = index == 1 ? m_window.m_parentGuideHelper : nullptr)
        guide->registerNodeToGuideMap(m_fillButton, "guide_equipRefinMt2", "guide_equipRefinMt2");
}

void EquipFuncLayerRefinTabController::play_XF_Zb_effect(int slot) {
    playFillEffect(*m_slotBoxes[slot], slot, m_slotScale);
}

void EquipFuncLayerRefinTabController::onRefinSuccess(int equipId, const SlotIds& eatenIds) {
    setInnerLogicGuideStatus("guide_out_reinforce");
    m_window.fireReinforceSuccess();
    std::set<int> changed(eatenIds.begin(), eatenIds.end());
    changed.erase(-1);
    if (m_picker) m_picker->getBagNode().removeItemByInstanceIds(changed, true);
    changed.insert(equipId);
    m_window.refreshEquips(changed);
    m_costEquipIds.fill(-1);
    refreshUI();
    flyMaterials(eatenIds);
    showVisibleBattlePointChangeEffect(true);
}

void EquipFuncLayerRefinTabController::flyMaterials(const SlotIds& eatenIds) {
    audio_utils::playUISound("dhamma_forgeSuccess2");
    std::function<void()> arrived = [this] {
        m_successEffect->getAnimation()->play("FrameEf_Jinglian");
        m_props.playLineEffect();
    };
    for (int slot = 0; slot < kSlotCount; ++slot)
        if (eatenIds[slot] >= 0)
            flyMaterial(*m_flyers[slot], *m_slotBoxes[slot], *m_equipBox, std::exchange(arrived, nullptr));
}

}  // namespace Orvanta
