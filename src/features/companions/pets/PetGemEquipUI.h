#pragma once

#include <functional>
#include <string>

#include "battle/world/guide/GuideHelper.h"
#include "engine/scene/Layer.h"
#include "features/companions/pets/PetGemSetNode.h"

namespace Orvanta {

class BagListNode;
class ButtonWithLabel;

// The player's gems for one slot of a pet. It slides in beside the pet, and is no window of the stack.
class PetGemEquipUI : public Layer, public GuideHelper {
public:
    static PetGemEquipUI* create(const PetData& pet, int slot) {
        return createObject<PetGemEquipUI>(pet, slot);
    }

    using Layer::init;
    bool init(const PetData& pet, int slot);
    void registerNeedToGuideNode() override;

    void setCurSlot(int slot) { m_slot = slot; }
    void refreshGemItemSrcollView(int gemType);
    void _setAllGemSlot();
    // Without the slide, and without a callback.
    void removeAtOnce();

    // Makes the changes.
    RefPtr<PetGemSetNode> m_gemNode;
    std::function<void()> m_closeCallback;
    // After each change of the pet's gems.
    std::function<void()> m_gemSetCallback;

private:
    using Step = void (PetGemEquipUI::*)();

    std::function<void()> whileOpen(Step step);
    void setUpList();

    void close();
    void fitAll();
    void composeAll();
    void removeAll();
    void removeOne();
    void jumpToRaid();
    void showGem(const std::string& gemId);
    void showNewStock();
    void fit(const std::string& gemId);
    void finishRemoval();
    void publishChange();

    std::string m_petId;
    int m_slot = 0;
    int m_gemType = 0;
    bool m_isClosing = false;
    BagListNode* m_list = nullptr;
    Node* m_jumpArea = nullptr;
    Widget* m_jumpBtn = nullptr;
    Node* m_closeBtn = nullptr;
    ButtonWithLabel* m_oneKeySetBtn = nullptr;
};

}  // namespace Orvanta
