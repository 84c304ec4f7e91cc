/*
 * Declares a node whose boxes and defenders share one numbering: slot 0 to 2 means the same place
 * in both.
 */
#pragma once

#include <array>
#include <string>

#include "core/layout/OVUIProtocol.h"
#include "player/items/ItemBoxWithText.h"
#include "record/types/GoldMineRecords.h"

namespace Orvanta {

class StageRoleChooseListView;

// The three defenders of a player's mines. The player's own can be changed; the mines' window uploads them.
class GoldMineChooseRoleNode : public Node, public OVUIProtocol {
public:
    static GoldMineChooseRoleNode* create() { return createObject<GoldMineChooseRoleNode>(); }

    GoldMineChooseRoleNode();
    ~GoldMineChooseRoleNode() override;

    void initAfterCSBLoaded() override;
    // An empty id shows the player's own defenders.
    void refreshUI(const std::string& userId);
    void refreshUI();
    bool isSelf() const;

    void onRoleChooseClick(ItemBoxWithText* box, ItemBoxTouchEventType event);
    void onRoleChooseClicked(int slot);
    void chooseRoleId(int characterId, int slot);
    void setBoxTouchEnable(bool isEnabled);
    // Call it after refreshUI, which clears the checks.
    void setSlotIsChecked(int slot);

private:
    void _refreshBoxUI(int slot);
    void offerRecruit(const std::string& infoId);

    std::array<ItemBoxWithText*, 3> m_boxes{};
    // A copy from the last refresh; changes go to GoldMineMgr, not here.
    GoldMineDefenders m_defenders;
    std::string m_userId;
    // Kept so that offerRecruit can renew the picker's list.
    RefPtr<StageRoleChooseListView> m_picker;
};

}  // namespace Orvanta
