#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "features/companions/PageArrows.h"
#include "features/companions/StatLabels.h"

namespace Orvanta {

class ButtonWithLabel;
class PetGemSetNode;
struct PetData;

// The pets, one at a time with its gems, beside what all of them add.
class PetManagerUI : public ModuleUI, public GuideHelper {
public:
    static PetManagerUI* create() { return createObject<PetManagerUI>(); }

    bool init() override;
    void registerNeedToGuideNode() override;

    // Title, level and buttons.
    void refreshPetData(const PetData& pet);
    void refreshCommonData();
    int getIndex() const { return m_index; }
    void showPet(int index);

private:
    // Null when the list has none.
    const PetData* findPet() const;
    void hearGemNode();
    void setPanelOpen(bool isOpen);

    // Goes to the pet that is being raised.
    void _initPetInfo();
    void _showBeforePet() { showPet(m_index - 1); }
    void _showNextPet() { showPet(m_index + 1); }
    void _refreshBtnShow();

    void turnPage(int step);
    void onFeedTapped();
    void openFeeding();
    void close();

    int m_index = -1;
    // The window's own buttons are dead meanwhile.
    bool m_isPanelOpen = false;
    PageArrows m_arrows;
    StatLabels m_totals;
    PetGemSetNode* m_gemNode = nullptr;
    Node* m_infoNode = nullptr;
    Node* m_nameNode = nullptr;
    Node* m_levelBg = nullptr;
    Node* m_closeBtn = nullptr;
    ButtonWithLabel* m_feedBtn = nullptr;
};

}  // namespace Orvanta
