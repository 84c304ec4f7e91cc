/*
 * Shows the current soul's values, its carrier and what its next step costs, and lets the player
 * upgrade or advance it or choose who carries it. Whether the next step is a level or an advance
 * is decided by isAdvanceNext, and the cost, materials, button caption and request all follow it.
 * Requests go to the soul manager after a check of copper and materials; the window refreshes this
 * tab when the manager reports success. Choosing a carrier runs through a chooser window, which
 * may lead on to recruiting a character first.
 */
#include "features/companions/souls/ui/SoulSoulTabController.h"

#include "app/platform/analytics/umengadapter.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/layout/Places.h"
#include "core/text/localizedCaption.h"
#include "core/text/localizedList.h"
#include "core/widgets/CoinIcon.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/ConfirmNoticeLayer.h"
#include "engine/render/Sprite.h"
#include "engine/ui/ListView.h"
#include "features/characters/collection/CharRecruitInfoUI.h"
#include "features/characters/lists/CharListItemNode.h"
#include "features/companions/souls/SoulMgr.h"
#include "features/companions/souls/ui/SoulMainUI.h"
#include "features/companions/souls/ui/createAdvanceRow.h"
#include "features/equipment/EquipLookups.h"
#include "features/equipment/ItemBoxLooks.h"
#include "features/equipment/WindowParts.h"
#include "player/items/ItemAndRoleWindows.h"
#include "player/money/CoinShortage.h"
#include "player/money/showCopperCost.h"
#include "player/notices/RecordNotices.h"
#include "player/rules/RuleNames.h"
#include "record/GameRecord.h"
#include "stages/prefight/StageRoleChooseListView.h"
#include "town/windows/HelpDetailLayer.h"

namespace Orvanta {

namespace {

// The instance id with which the chooser reports a character the player does not have yet.
constexpr int kNobody = -1;

SoulMgr& souls() {
    return *SoulMgr::getInstance();
}

// Joins the localized names of the jobs behind a caption; the set makes each job appear once.
std::string listJobs(const std::set<JobType>& jobs) {
    std::vector<std::string> names;
    for (const JobType job : jobs) names.push_back(localized("job_" + getJobTypeString(job)));
    return localizedCaption("id_job") + localizedList(names);
}

void showNoMaterial(ItemBoxWithText& box) {
    box.setInnerNum(0);
    box.getBg()->setVisible(false);
    box.getIcon()->setVisible(false);
    box.setItemName("");
    box.setFrameWithFile(kEmptyFrame);
    // The box may still hold the tap callback of a material it showed before, so touch is switched
    // off as well.
    box.setTouchEnabled(false);
}

// Tells what is short, the copper first.
bool checkMeans(bool hasCopper, bool hasMaterials, const char* materialsKey) {
    // With both short, just the copper alert appears, so the player meets one message at a time.
    if (!hasCopper)
        showNoCoinAlert(CoinType::Copper, "");
    else if (!hasMaterials)
        showNotice(localized(materialsKey));
    return hasCopper && hasMaterials;
}

}  // namespace

void SoulSoulTabController::onStartup() {
    bindChildren(&m_content, {
                                 bind("advanceListview", m_advanceList),
                                 bind("head", m_head),
                                 labelledButton("levelup-bwl", m_levelUpBtn, "Upgrade",
                                                [this] { onLevelupBtnClicked(); }),
                             });
    // The slot number is the child's name: slot 0 is bound to ing0, slot 1 to ing1.
    for (std::size_t slot = 0; slot < m_materials.size(); ++slot)
        ChildBinder(&m_content).b(&m_materials[slot], "ing" + std::to_string(slot));
    onBoxClick(*m_head, [this] { onHeadIconClicked(); });
}

void SoulSoulTabController::refreshUI() {
    refreshProps();
    refreshAttachHead();
    refreshMaterialSlot();
    refreshCostLabel();
    refreshLevelupBtn();
    refreshAdvanceList();
}

void SoulSoulTabController::onHelpDetailClicked() {
    HelpDetailLayer::presentByFile("data/soul/soulExplain.txt");
}

void SoulSoulTabController::refreshProps() {
    const SoulData& soul = souls().getSoulData(getCurSoulId());
    // Builds the text of one value as its localized name, a plus sign and the number, so 120 is
    // shown as +120 behind the name.
    const auto stat = [](const char* name, const char* nameKey, int value) {
        return showText(name, localized(nameKey) + "+" + std::to_string(value));
    };
    bindChildren(&m_content, {
                                 showText("power-richlabel", localized("id_total_power_%d", soul.getPower())),
                                 showText("level-label", localized("id_dj_%dj", soul.level)),
                                 showText("advance-label", localized("id_pj_%dj", soul.advanceLevel)),
                                 showText("job-label", listJobs(souls().getSoulCfg(getCurSoulId()).jobs)),
                                 stat("atk-label", "Atk", soul.atk),
                                 stat("def-label", "Def", soul.def),
                                 stat("hp-label", "Hp", soul.hp),
                                 stat("skill-label", "Skill", soul.skill),
                             });
}

void SoulSoulTabController::refreshAttachHead() {
    const int carrier = souls().getSoulData(getCurSoulId()).charInstanceId;
    // A negative id means that nobody carries the soul. The same box serves all souls, so the
    // stars, spots and rarity left by another soul's carrier must be cleared as well as the
    // picture.
    if (carrier < 0) {
        m_head->setCharAdvanceLevSpotNum(0);
        m_head->setBagNodeIsChecked(false);
        m_head->setIconWithFile(kAddPicture);
        m_head->setColorLevelByRarity(0);
        m_head->setStarNum(0);
        return;
    }
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    // Goes from the carrier's instance id to the owned character and from there to its info
    // record; if either is missing, the head stays as it was.
    const CharacterData* character = findRecord(GameRecord::getInstance()->m_characterDataMap, carrier);
    const CharacterEntInfo* info = character ? config.getCharacterEntInfoById(character->m_infoId) : nullptr;
    if (!info) return;
    m_head->setIconInfo(*config.getCellConfigInfo(info->visual.HeadIcon));
    m_head->setStarNum(character->m_saveStarLevel);
    m_head->setCharAdvanceLev(*character);
}

void SoulSoulTabController::refreshMaterialSlot() {
    refreshMaterialSlots(getNextStep().items);
}

void SoulSoulTabController::refreshMaterialSlots(const std::vector<Ingredient>& materials) {
    // Visits all the boxes and not just the materials, so that slots a former step used are
    // emptied. With two materials, slots 0 and 1 are filled and any later ones cleared; a material
    // whose id the tables lack leaves its slot empty too.
    for (int slot = 0; ItemBoxWithText * box : m_materials) {
        const Ingredient* material = findRecordAt(materials, slot++);
        if (material && ConfigDataManager::getInstance()->getMaterialInfoByName(material->id))
            showMaterial(*box, *material);
        else
            showNoMaterial(*box);
    }
}

void SoulSoulTabController::refreshCostLabel() {
    // The price belongs to the same step as the materials, since both come from getNextStep.
    showCopperCost(*priceIn(&m_content, "cost-richlabel", getCoinIconPath(CoinType::Copper), 22),
                   getNextStep().cost);
}

void SoulSoulTabController::refreshLevelupBtn() {
    // The top is tested ahead of the kind of step: a soul that can grow no further gets its own
    // caption and an unavailable button, whatever isAdvanceNext says.
    const bool isAtTop = souls().isMaxLevelAndAdvance(getCurSoulId());
    const char* step = isAdvanceNext() ? "Advance" : "Upgrade";
    m_levelUpBtn->setBtnLabelString(localized(isAtTop ? "id_yimanji" : step));
    m_levelUpBtn->setAvailable(!isAtTop);
}

void SoulSoulTabController::refreshAdvanceList() {
    m_advanceList->removeAllItems();
    // An entry with a quality below 1 gets no row, nor does one for which no widget could be made.
    for (const SoulAdvanceLevelCfg& cfg : souls().getSoulCfg(getCurSoulId()).advances)
        if (Widget* row = cfg.quality >= 1 ? createAdvanceProp(cfg.quality) : nullptr)
            m_advanceList->pushBackCustomItem(row);
}

Widget* SoulSoulTabController::createAdvanceProp(int advanceLevel) const {
    return createAdvanceRow(souls().getSoulAdvanceLevelCfg(getCurSoulId(), advanceLevel),
                            souls().getSoulData(getCurSoulId()).advanceLevel);
}

void SoulSoulTabController::onLevelupBtnClicked() {
    // Asked anew at the tap, so the request fits the soul's state at that moment.
    isAdvanceNext() ? reqAdvance() : reqUpgrade();
}

void SoulSoulTabController::reqUpgrade() {
    const int soulId = getCurSoulId();
    // Nothing on the tab changes here. The manager's answer comes back to the window, which
    // refreshes the tab and plays the effect.
    if (checkMeans(souls().isMoneyEnoughForUpgradeLevel(soulId),
                   souls().isIngredientEnoughForUpgradeLevel(soulId), "id_soul_not_enought_material_lv"))
        souls().reqUpgradeLevel(soulId);
}

void SoulSoulTabController::reqAdvance() {
    const int soulId = getCurSoulId();
    // The same course as in reqUpgrade, but measured against the cost and materials of the
    // advance.
    if (checkMeans(souls().isMoneyEnoughtForUpgradeAdvanceLevel(soulId),
                   souls().isIngredientEnoughForUpgradeAdvanceLevel(soulId),
                   "id_soul_not_enought_material_av"))
        souls().reqUpgradeAdvanceLevel(soulId);
}

void SoulSoulTabController::showChooseRoleAttachRoleUI() {
    // The window keeps this controller alive.
    const auto pick = [this, window = RefPtr(&m_window)](int id, CharListItemNode* item) {
        onRolePicked(id, item);
    };
    // Kept because offerRecruiting has to rebuild this window's list later. The chooser receives
    // the present carrier and the jobs the soul allows.
    m_chooser = showWindow(StageRoleChooseListView::create(
        StageType::Normal, souls().getSoulData(getCurSoulId()).charInstanceId, RoleType::Character, pick,
        UITypeName::None, souls().getSoulCfg(getCurSoulId()).jobs));
}

void SoulSoulTabController::chooseRoleAttachRole(int charInstanceId) {
    souls().reqEquipSoul(getCurSoulId(), charInstanceId);
}

void SoulSoulTabController::showNotEnoughtMaterialUI(const std::string& itemId) {
    // Keeps a tap from opening a notice while another window lies on top.
    if (!m_window.isOnTop()) return;
    // Picks both the question and the destination: an item that decomposing can yield leads to the
    // decompose tab, any other to the summon tab.
    const bool isYield = souls().canGetFromDecompose(itemId);
    ConfirmNoticeLayer* notice = showWindow(ConfirmNoticeLayer::create(
        localized(isYield ? "id_soul_nav_fenjie_tip" : "id_soul_nav_zhaohuan_tip")));
    if (!notice) return;
    // Holds the window and the choice but not this controller, as the tab change needs nothing
    // else.
    notice->m_confirmCallback = [window = RefPtr(&m_window), isYield] {
        isYield ? window->navToDecomposeTab() : window->navToGachaTab();
    };
}

bool SoulSoulTabController::isAdvanceNext() const {
    return souls().isAdvanceLimitForUpgradeLevel(getCurSoulId());
}

const SoulStepCfg& SoulSoulTabController::getNextStep() const {
    // Returns a reference to the manager's own configuration, for the advance or for the level, so
    // callers read the cost and items without a copy.
    if (isAdvanceNext()) return souls().getCurAdvanceCfg(getCurSoulId());
    return souls().getCurLevelCfg(getCurSoulId());
}

void SoulSoulTabController::showMaterial(ItemBoxWithText& box, const Ingredient& material) {
    // Undoes what showNoMaterial hid, since a box may have been empty for the former step.
    box.getBg()->setVisible(true);
    box.getIcon()->setVisible(true);
    showItemLook(box, *ConfigDataManager::getInstance()->getItemDataByName(material.id));
    // Shows the owned amount against the needed one, such as 3 of 10.
    box.setInnerNumWithTotal(countOwnedMaterial(material.id), material.count);
    box.setTouchEnabled(true);
    // The callback keeps its own copy of the material, as it outlives the reference. Whether
    // enough is owned is tested at the tap, and a tap on a sufficient material does nothing.
    onBoxClick(box, [this, material] {
        if (!isIngredientEnough(material)) showNotEnoughtMaterialUI(material.id);
    });
}

void SoulSoulTabController::onRolePicked(int charInstanceId, CharListItemNode* item) {
    // Such an entry has no instance id to equip, so the character's id is taken from the list item
    // and recruiting is offered instead.
    if (charInstanceId == kNobody) return offerRecruiting(item->m_entId);
    audio_utils::playUISound("label");
    chooseRoleAttachRole(charInstanceId);
}

void SoulSoulTabController::offerRecruiting(const std::string& characterId) {
    CharRecruitInfoUI* offer = showUnlockRoleUI(characterId);
    if (!offer) return;
    offer->setFromUI(UnlockFromUI::ChooseRole);
    // Recruiting ends later, so the callback holds what it will need then: a counted reference
    // that keeps the chooser alive, and copies of the jobs and the character's id.
    offer->m_recruitedCallback = [chooser = RefPtr(m_chooser), jobs = souls().getSoulCfg(getCurSoulId()).jobs,
                                  characterId](int) {
        // Builds the chooser's list anew under the same job limit, so that the recruited character
        // can now be picked as a carrier. Recruiting alone does not equip the soul; the player
        // still has to choose.
        chooser->getList()->initList(StageType::Normal, chooser->getRoleType(), UITypeName::None, kNobody,
                                     true, nullptr, jobs);
        umengadapter::logEvent("FightUnlockID", characterId);
        showVisibleBattlePointChangeEffect(true);
    };
}

}  // namespace Orvanta
