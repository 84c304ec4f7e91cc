#pragma once

#include <array>
#include <functional>

#include "battle/world/guide/GuideHelper.h"
#include "config/StageType.h"
#include "core/layout/OVUIProtocol.h"
#include "core/layout/loadWidget.h"
#include "core/windows/InOutParam.h"
#include "features/characters/lists/RoleType.h"
#include "record/UnsentChoice.h"

namespace Orvanta {

class CharListItemNode;
class ItemBoxWithText;
class StageRoleChooseListView;
enum class ItemBoxTouchEventType : int;

// The three places of a team; a tap on one chooses who stands there. "UI/Common/ChooseRoleNode.csb" is one.
class ChooseRoleNode : public Node, public OVUIProtocol, public GuideHelper {
public:
    static constexpr int kSlots = 3;

    static ChooseRoleNode* create() { return createObject<ChooseRoleNode>(); }
    static ChooseRoleNode* createFromCSB(const std::string& file) { return loadWidget<ChooseRoleNode>(file); }
    ChooseRoleNode();
    ~ChooseRoleNode() override;

    // With change buttons, a tap on a place that is taken only selects it.
    void initWithInfo(RoleType type, StageType stage, bool showsChangeButtons);
    void refreshBoxsByRecord();
    // A new record knows nothing of the choice: it gets it again, but for who is gone.
    void followRecord();
    static std::vector<int> getRecordRoleIds(RoleType type, StageType stage);
    // By slot; -1 is an empty one.
    const std::vector<int>& getRoleIds() const { return m_roleIds; }

    // In the record, too. One who stands elsewhere changes places; -1 leaves it empty.
    void chooseRoleId(int id, int slot, bool notifySelect, bool notify);
    void onRoleChooseClick(ItemBoxWithText* box, ItemBoxTouchEventType event);
    // Opens the picker.
    void onRoleChooseClicked(int slot, bool notifySelect);

    void setBoxTouchEnable(bool isEnabled);
    void setSlotIsChecked(int slot);
    void registerNeedToGuideNode() override;

    // After the record has taken the choice.
    std::function<void(int id, int slot, int replacedId, int otherSlot)> m_roleChangeCallback;
    std::function<void(int id, int slot)> m_slotSelectCallback;
    InOutType m_pickerShowMode = InOutType::Right;

private:
    void showTeam(std::vector<int> ids);
    void bindSlot(int slot);
    void onPicked(int id, int slot, bool notifySelect);
    void offerRecruit(const std::string& characterId);
    void setSlot(int slot, int id);
    void _refreshBoxUI(int id, int slot);

    RoleType m_roleType = RoleType::Character;
    StageType m_stageType = StageType::Normal;
    bool m_showsChangeButtons = false;
    std::array<ItemBoxWithText*, kSlots> m_boxes{};
    std::vector<int> m_roleIds;
    const UnsentChoice m_team;
    // The last one that was opened.
    RefPtr<StageRoleChooseListView> m_picker;
};

}  // namespace Orvanta
