#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/base/LockClick.h"
#include "core/base/Singleton.h"
#include "core/windows/ModuleUI.h"
#include "features/items/IUIGeneral.h"
#include "features/policy/IPolicyRuleObserver.h"

namespace Orvanta {

class CharacterData;
class ChooseRoleNode;
class OrvantaRichLabel;
class PolicyBonusPanel;
class PolicyMapNode;
class PolicySideList;

// The formation window: the board of one member of the main team, on which pieces are put. It is kept. The
// boards go to the server when the side list closes, after an automatic placement, and when the window goes.
class PolicyLayerV3 : public ModuleUI,
                      public Singleton<PolicyLayerV3>,
                      public IUIGeneral,
                      public GuideHelper,
                      public IPolicyRuleObserver {
public:
    PolicyLayerV3();
    ~PolicyLayerV3() override;

    // Calls back when it is built; the opener then shows it and calls `refreshWhenOpen`.
    void showAsync(const std::function<void(PolicyLayerV3*)>& ready);
    void refreshWhenOpen();
    void followRecord();
    // Goes on to the board of this team position, with this character in its centre.
    void curCharChanged(int charInstanceId, int position);
    void refreshPolicyMap();
    void refreshPolicyInfo();
    void refreshColorStaticsNum(int red, int yellow, int blue, int green);
    void openEntHandbookUI();

    void preparePreload() override;
    void afterPreloaded() override;
    void onEnter() override;
    void onExit() override;
    void onReShow() override;
    void update(float dt) override;
    void registerNeedToGuideNode() override;
    void OBS_OnPolicySlotChanged(int slotIndex) override;

private:
    static constexpr int kNone = -1;

    void build();
    void bindTeamRows();
    // Null when there is none, or the record has lost it.
    CharacterData* findCharacter() const;
    void takeCharacter(int charInstanceId, int position);
    void bindPieces();
    // Every edit goes through here: into the character, the manager and the board.
    void setContent(std::map<int, int> content);

    void onSlotTapped(int slot);
    // For the selected slot.
    void showSideList();
    void selectSlot(int slot);
    void putPiece(int pieceId);
    void removePiece();
    void closeSideList();
    void onAutoPutBtnClicked();
    void uploadEdits();
    void _exitPolicyLayer();
    void _dispose();

    std::unique_ptr<PolicyBonusPanel> m_bonuses;
    std::unique_ptr<PolicySideList> m_sideList;
    ChooseRoleNode* m_teamRow = nullptr;
    ChooseRoleNode* m_aidRow = nullptr;
    OrvantaRichLabel* m_titleLabel = nullptr;
    Node* m_boardHolder = nullptr;
    Node* m_autoPutButton = nullptr;
    Node* m_closeButton = nullptr;
    // Null without a character or a chart.
    PolicyMapNode* m_board = nullptr;

    int m_charInstanceId = kNone;
    // The one for which the side list is open.
    int m_selectedSlot = kNone;
    bool m_isDisposed = false;
    LockClick m_slotLock;
    LockClick m_entryLock;
    LockClick m_autoPutLock;
};

}  // namespace Orvanta
