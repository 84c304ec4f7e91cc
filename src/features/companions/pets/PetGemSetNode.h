#pragma once

#include <functional>
#include <optional>
#include <string>

#include "battle/world/guide/GuideHelper.h"
#include "core/layout/OVUIProtocol.h"
#include "features/companions/pets/GemSlotBox.h"

namespace Orvanta {

class PetFeedSkipLayer;
class PetGemEquipUI;
struct PetData;

// One pet's picture with its gem slots around it. A tap on an open slot brings the panel of gems.
class PetGemSetNode : public Node, public OVUIProtocol, public GuideHelper {
public:
    static PetGemSetNode* create() { return createObject<PetGemSetNode>(); }

    void initAfterCSBLoaded() override;
    void registerNeedToGuideNode() override;

    // With `lockAll` no closed slot tells its level. The panel of another pet closes.
    void refreshPetGemInfo(const std::string& petId, int highlightedSlot = -1, bool lockAll = false);

    // Each changes the record at once, and leaves the change to be uploaded.
    void setGemToSlot(const std::string& gemId, int slot);
    void autoSetGem();
    // Only when the slot holds that gem.
    void unEquipGemFromSlot(const std::string& gemId, int slot);
    void unEquipAllGem();

    std::function<void()> panelOpenedCallback;
    std::function<void()> panelClosedCallback;
    std::function<void()> gemChangedCallback;
    std::function<void()> feedRequestCallback;

private:
    // Null when the record lacks it.
    const PetData* findPet() const;
    std::optional<GemSlotBox> findBox(int slot) const;

    void showPet(const PetData& pet);
    void showSlots();
    void _refreshGemBox(const PetData& pet, int slot);
    // -1 for none.
    void _chooseGemBox(int slot);

    void onOpenSlotTapped(int slot);
    void openPanel(const PetData& pet, int slot);
    void dropPanel();
    void forgetPanel();
    PetFeedSkipLayer* offerFeeding();

    Node* m_petNode = nullptr;
    Node* m_lockNode = nullptr;
    std::string m_petId;
    bool m_locksAll = false;
    // A sibling of this node, while it is open.
    PetGemEquipUI* m_panel = nullptr;
    Widget* m_firstSlotButton = nullptr;
};

}  // namespace Orvanta
