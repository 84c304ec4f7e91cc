/*
 * Shows one pet from the player's record with its gem slots, and lets the player fill or empty
 * them. refreshPetGemInfo picks the pet by id, and later calls look it up again instead of keeping
 * a pointer. Gem changes go through a GemEdit, which is queued before the slots are drawn anew. A
 * tap on an open slot opens a panel beside this node or points the open one at that slot; m_panel
 * is cleared on both ways of closing it.
 */
#include "features/companions/pets/PetGemSetNode.h"

#include "app/platform/analytics/PageEvents.h"
#include "config/LocaleManager.h"
#include "config/records/ItemRecords.h"
#include "core/audio/audio_utils.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/NodeHelpers.h"
#include "engine/render/GLProgramCache.h"
#include "engine/render/Sprite.h"
#include "features/companions/CompanionWindows.h"
#include "features/companions/pets/GemEdit.h"
#include "features/companions/pets/PetGemEquipUI.h"
#include "features/companions/pets/PetRules.h"
#include "features/equipment/WindowParts.h"
#include "features/shop/offers/notices/NoPetGemSkipLayer.h"
#include "features/shop/offers/notices/PetFeedSkipLayer.h"
#include "record/GameRecord.h"
#include "record/types/PetData.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

constexpr char kDarkProgram[] = "ov_pet_dark";
// Each colour channel becomes a tenth of the three summed, so a white texel turns to grey 0.3 and
// pure red to 0.1, while alpha is kept.
constexpr char kDarkSource[] = R"(
void main() {
    vec4 texel = v_color * texture2D(u_texture, v_uv);
    gl_FragColor = vec4(vec3(0.1 * (texel.r + texel.g + texel.b)), texel.a);
})";

void darken(Node& picture) {
    GLProgramCache& programs = GLProgramCache::instance();
    if (!programs.get(kDarkProgram)) programs.add(kDarkProgram, kDarkSource);
    setAllGlProgramState(&picture, programs.get(kDarkProgram));
}

}  // namespace

void PetGemSetNode::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    bindChildren(this, {bind("petNode", m_petNode), bind("lockNode", m_lockNode)});
}

// The button is set by _refreshGemBox, and only once slot 0 has been shown as open; before that
// this passes null.
void PetGemSetNode::registerNeedToGuideNode() {
    registerGuideTarget(*this, m_firstSlotButton, "gemSlot1Enter");
}

void PetGemSetNode::refreshPetGemInfo(const std::string& petId, int highlightedSlot, bool lockAll) {
    // The old panel goes before m_petId changes, since it was opened for the former pet. For the
    // same id it stays open, so a redraw after a gem change does not shut it.
    if (petId != m_petId) dropPanel();
    m_petId = petId;
    m_locksAll = lockAll;
    const PetData* pet = findPet();
    setVisible(pet != nullptr);
    if (!pet) return;
    showPet(*pet);
    showSlots();
    if (highlightedSlot != -1) _chooseGemBox(highlightedSlot);
}

void PetGemSetNode::setGemToSlot(const std::string& gemId, int slot) {
    GemEdit edit(m_petId);
    if (gemId.empty() || !findBox(slot) || !edit.put(slot, gemId)) return;
    edit.queue();
    showSlots();
}

void PetGemSetNode::autoSetGem() {
    const PetData* pet = findPet();
    if (!pet) return;
    GemEdit edit(m_petId);
    bool hasChanged = false;
    // A closed slot is passed over, but an open one without a box ends the whole loop. With a
    // level 2 gem fitted and gems of levels 3 and 5 of the slot's type owned, the level 5 one is
    // put.
    for (const auto& [index, gemId] : pet->gemMap) {
        const std::optional<PetSlot> slot = findPetSlot(*pet, index);
        if (!slot || !slot->isOpen) continue;
        if (!findBox(index)) break;
        if (const PetGemInfo* better = findBetterGem(*slot)) hasChanged |= edit.put(index, better->infoId);
    }
    if (!hasChanged) return;
    edit.queue();
    showSlots();
}

void PetGemSetNode::unEquipGemFromSlot(const std::string& gemId, int slot) {
    const PetData* pet = findPet();
    if (!pet || !findBox(slot) || !pet->gemMap.contains(slot) || pet->gemMap.at(slot) != gemId) return;
    GemEdit edit(m_petId);
    edit.put(slot, "");
    edit.queue();
    showSlots();
}

void PetGemSetNode::unEquipAllGem() {
    const PetData* pet = findPet();
    if (!pet) return;
    GemEdit edit(m_petId);
    for (const auto& [slot, gemId] : pet->gemMap)
        if (findBox(slot)) edit.put(slot, "");
    edit.queue();
    showSlots();
}

const PetData* PetGemSetNode::findPet() const {
    return GameRecord::getInstance()->getPetDataByInfoId(m_petId);
}

std::optional<GemSlotBox> PetGemSetNode::findBox(int slot) const {
    // Slots count from 0 and boxes from 1, so slot 0 is "box1". The sum is made in 64 bits so that
    // the largest int cannot overflow.
    Node* box = getChildByName("box" + std::to_string(std::int64_t{slot} + 1));
    return box ? std::optional(GemSlotBox(*box)) : std::nullopt;
}

void PetGemSetNode::showPet(const PetData& pet) {
    Sprite* picture = replacePicture(*m_petNode, pet.iconFile);
    m_lockNode->setVisible(!isPetUnlocked(pet));
    if (isPetUnlocked(pet)) return;
    if (picture) darken(*picture);
    // Compares addresses, so this holds only when `pet` is the element of the record's list itself
    // and not a copy.
    const bool isFirst = &pet == &GameRecord::getInstance()->m_petDataVec.front();
    bindChildren(m_lockNode, {showText("lockLabel", isFirst ? localized("%d Level Unlock", pet.unlock_level)
                                                            : localized("id_lock"))});
}

// One gem more or less in the stock changes the hints of all slots.
void PetGemSetNode::showSlots() {
    // Call this only when the record holds the pet.
    const PetData& pet = *findPet();
    for (const auto& [slot, gemId] : pet.gemMap) _refreshGemBox(pet, slot);
    NoticeManager::getInstance()->updatePet();
}

void PetGemSetNode::_refreshGemBox(const PetData& pet, int index) {
    const std::optional<PetSlot> slot = findPetSlot(pet, index);
    std::optional<GemSlotBox> box = findBox(index);
    if (!slot || !box) return;
    // A slot counts as open only if the pet is unlocked too. For a closed slot of an unlocked pet
    // that needs level 20, the box shows 20, or just the lock when m_locksAll is set. The tap
    // actions look the pet up when tapped, so they see its level of that moment.
    if (slot->isOpen && isPetUnlocked(pet)) {
        box->showOpen(*slot);
        box->setTapAction([this, index] { onOpenSlotTapped(index); });
        if (index == 0) m_firstSlotButton = box->getButton();
    } else if (m_locksAll || !isPetUnlocked(pet)) {
        box->showLocked();
        box->setTapAction([this] {
            if (PetFeedSkipLayer* notice = offerFeeding())
                notice->m_text->setString(localized("id_BeforePetFeedSkip"));
        });
    } else {
        box->showNeededLevel(slot->neededLevel);
        box->setTapAction([this, needed = slot->neededLevel] {
            PetFeedSkipLayer* notice = offerFeeding();
            if (notice && findPet()) notice->setLevTip(findPet()->curLevel, needed);
        });
    }
}

void PetGemSetNode::_chooseGemBox(int chosen) {
    // The first missing box ends the loop, so boxes must be numbered without gaps; -1 matches none
    // and clears the highlights.
    for (int slot = 0; std::optional<GemSlotBox> box = findBox(slot); ++slot)
        box->setHighlighted(slot == chosen);
}

void PetGemSetNode::onOpenSlotTapped(int index) {
    const PetData* pet = findPet();
    const std::optional<PetSlot> slot = pet ? findPetSlot(*pet, index) : std::nullopt;
    if (!slot) return finishGuideStep();
    if (slot->gemId.empty() && !ownsGemOfSubType(slot->gemType)) {
        dropPanel();
        showWindow(NoPetGemSkipLayer::create());
    } else if (m_panel) {
        m_panel->setCurSlot(index);
        m_panel->refreshGemItemSrcollView(slot->gemType);
    } else {
        openPanel(*pet, index);
    }
    // Comes after the branches, because dropPanel clears the highlights.
    _chooseGemBox(index);
    finishGuideStep();
}

void PetGemSetNode::openPanel(const PetData& pet, int slot) {
    m_panel = PetGemEquipUI::create(pet, slot);
    if (!m_panel) return;
    m_panel->m_gemNode = this;
    m_panel->m_closeCallback = [this] {
        forgetPanel();
        audio_utils::playUISound(SoundID::SD_PET_CLOSE_STONE);
    };
    m_panel->m_gemSetCallback = [this] {
        if (gemChangedCallback) gemChangedCallback();
    };
    if (panelOpenedCallback) panelOpenedCallback();
    getParent()->addChild(m_panel);
    m_panel->attachToGuideParent(m_parentGuideHelper);
    audio_utils::playUISound(SoundID::SD_PET_OPEN_STONE);
    logEnterPetGemPage(m_petId, slot, "PetManagerUI");
}

void PetGemSetNode::dropPanel() {
    // forgetPanel is called here because removeAtOnce runs no callback. Without a panel
    // panelClosedCallback stays silent, so its owner hears one close for each open.
    if (m_panel) {
        m_panel->removeAtOnce();
        forgetPanel();
    }
    _chooseGemBox(-1);
}

void PetGemSetNode::forgetPanel() {
    m_panel = nullptr;
    _chooseGemBox(-1);
    if (panelClosedCallback) panelClosedCallback();
}

PetFeedSkipLayer* PetGemSetNode::offerFeeding() {
    PetFeedSkipLayer* notice = showWindow(PetFeedSkipLayer::create());
    if (!notice) return nullptr;
    // The notice keeps the node alive, and isRunning stops a late answer from acting once the node
    // has left the scene.
    notice->onSkip = [node = RefPtr(this)] {
        if (node->isRunning() && node->feedRequestCallback) node->feedRequestCallback();
    };
    return notice;
}

}  // namespace Orvanta
