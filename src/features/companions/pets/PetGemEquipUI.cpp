#include "features/companions/pets/PetGemEquipUI.h"

#include "app/start/ModeFlags.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/layout/ScreenHelpers.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/CommonAlerts.h"
#include "engine/actions/Actions.h"
#include "features/companions/CompanionWindows.h"
#include "features/companions/pets/GemComposeUI.h"
#include "features/companions/pets/PetRules.h"
#include "features/equipment/WindowParts.h"
#include "features/items/bag/BagListNode.h"
#include "player/notices/RecordNotices.h"
#include "record/GameRecord.h"
#include "record/types/PetData.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersCompanions.h"

namespace Orvanta {

namespace {

constexpr float kSlideSeconds = 0.2f;

Vec2 getParkingPlace() {
    return {phoneSize.width / 2, 0};
}

}  // namespace

bool PetGemEquipUI::init(const PetData& pet, int slot) {
    using enum ButtonWithLabel::ColorType;
    const std::optional<PetSlot> chosen = findPetSlot(pet, slot);
    Node* root = chosen && Layer::init() ? layout_loader::load("UI/PetUI/GemEquipLayer.csb") : nullptr;
    if (!root) return false;
    m_petId = pet.infoId;
    m_slot = slot;
    addChild(root);
    bindChildren(
        root,
        {
            bind("closeBtn", m_closeBtn),
            bind("gemItemListNode", m_list),
            bind("petConNode", m_jumpArea),
            bind("petConNode/jumpBtn", m_jumpBtn),
            onTap("closeBtn", whileOpen(&PetGemEquipUI::close)),
            onTap("petConNode/jumpBtn", whileOpen(&PetGemEquipUI::jumpToRaid)),
            labelledButton("oneKeySetBtn", m_oneKeySetBtn, "oneKeySet", whileOpen(&PetGemEquipUI::fitAll),
                           blue),
            labelledButton("oneKeyComposeBtn", "oneKeyCompose", gold, whileOpen(&PetGemEquipUI::composeAll)),
            labelledButton("oneKeyDelBtn", "oneKeyDel", gold, whileOpen(&PetGemEquipUI::removeAll)),
            labelledButton("delBtn", "Delete", blue, whileOpen(&PetGemEquipUI::removeOne)),
        });
    setUpList();
    refreshGemItemSrcollView(chosen->gemType);
    setPosition(getParkingPlace());
    runAction(actions::moveTo(kSlideSeconds, {0, 0}));
    return true;
}

void PetGemEquipUI::registerNeedToGuideNode() {
    registerGuideTarget(*this, m_oneKeySetBtn, "gemSlot1Equip");
    registerGuideTarget(*this, m_closeBtn, "gemUIClose");
}

void PetGemEquipUI::refreshGemItemSrcollView(int gemType) {
    m_gemType = gemType;
    const bool hasNone = !ownsGemOfSubType(gemType);
    m_jumpArea->setVisible(hasNone);
    m_jumpBtn->setEnabled(hasNone);
    PackDataMangaer::getInstance()->refreshCellData(ItemType::PetGem, UITypeName::PetGemFitting);
    m_list->setBagItemsWithBagListByType(ItemType::PetGem, std::to_string(gemType), false);
}

void PetGemEquipUI::_setAllGemSlot() {
    if (m_gemNode) m_gemNode->autoSetGem();
    refreshGemItemSrcollView(m_gemType);
}

void PetGemEquipUI::removeAtOnce() {
    m_isClosing = true;
    removeFromParent();
}

std::function<void()> PetGemEquipUI::whileOpen(Step step) {
    return [this, step] {
        if (!m_isClosing) (this->*step)();
    };
}

void PetGemEquipUI::setUpList() {
    m_list->m_columns = 3;
    m_list->m_margin = 5;
    m_list->m_boxScale = 0.9f;
    m_list->setColGap(15);
    m_list->setRowGap(15);
    m_list->m_clickCallback = [this](ItemBoxWithText* box, ItemBoxTouchEventType event) {
        if (event == ItemBoxTouchEventType::clicked && !m_isClosing)
            showGem(box->m_cellData.getItemData()->ItemID);
    };
}

void PetGemEquipUI::close() {
    m_isClosing = true;
    if (m_closeCallback) m_closeCallback();
    stopAllActions();
    runAction(actions::sequence({actions::moveTo(kSlideSeconds, getParkingPlace()), actions::removeSelf()}));
    finishGuideStep();
}

void PetGemEquipUI::fitAll() {
    audio_utils::playUISound("xiangqianbaoshi");
    _setAllGemSlot();
    showVisibleBattlePointChangeEffect(true);
    publishChange();
    finishGuideStep();
}

void PetGemEquipUI::composeAll() {
    WebServersCompanions::composeGem(
        "", [panel = RefPtr(this), before = GameRecord::getInstance()->m_petGemMap](bool isOk,
                                                                                    const std::string&) {
            if (!isOk) return;
            audio_utils::playUISound(GameRecord::getInstance()->m_petGemMap == before ? "didang_fail"
                                                                                      : "hechengbaoshi");
            panel->showNewStock();
        });
}

void PetGemEquipUI::removeAll() {
    if (!m_gemNode) return;
    m_gemNode->unEquipAllGem();
    finishRemoval();
}

void PetGemEquipUI::removeOne() {
    const PetData* pet = GameRecord::getInstance()->getPetDataByInfoId(m_petId);
    const std::optional<PetSlot> slot = pet ? findPetSlot(*pet, m_slot) : std::nullopt;
    if (!slot || slot->gemId.empty() || !m_gemNode) return;
    m_gemNode->unEquipGemFromSlot(slot->gemId, m_slot);
    finishRemoval();
}

void PetGemEquipUI::jumpToRaid() {
    if (!GameRecord::getInstance()->getFuncIsUnlock(FuncUIType::TeamRaid) && !isDebugMode)
        return showNotice(localized("id_teamRaid_is_lock"));
    m_jumpBtn->setEnabled(false);
    goToTeamRaid("PetGemEquipUI");
}

void PetGemEquipUI::showGem(const std::string& gemId) {
    GemComposeUI* window = GemComposeUI::create(gemId);
    if (!window) return;
    window->m_setIntoSlotCallback = [panel = RefPtr(this)](const std::string& id) { panel->fit(id); };
    window->m_afterComposeCallback = [panel = RefPtr(this)] { panel->showNewStock(); };
    ModuleUI::addModuleUI(window);
}

// The hints of the slots depend on the stock, too.
void PetGemEquipUI::showNewStock() {
    if (m_isClosing || !isRunning()) return;
    refreshGemItemSrcollView(m_gemType);
    if (m_gemNode) m_gemNode->refreshPetGemInfo(m_petId);
}

void PetGemEquipUI::fit(const std::string& gemId) {
    if (m_isClosing || !isRunning()) return;
    if (m_gemNode) m_gemNode->setGemToSlot(gemId, m_slot);
    refreshGemItemSrcollView(m_gemType);
    publishChange();
}

void PetGemEquipUI::finishRemoval() {
    refreshGemItemSrcollView(m_gemType);
    showVisibleBattlePointChangeEffect(false);
    publishChange();
}

void PetGemEquipUI::publishChange() {
    if (m_gemSetCallback) m_gemSetCallback();
    // The team's power is the server's, and comes with the reply.
    serverSession().uploadCacheWebserversOper([](bool) { showVisibleBattlePointChangeEffect(true); });
}

}  // namespace Orvanta
