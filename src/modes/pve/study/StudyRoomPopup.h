#pragma once

#include <initializer_list>
#include <string>
#include <vector>

#include "core/windows/ModuleUI.h"
#include "player/notices/ObservesRecord.h"
#include "record/types/StudyRoomData.h"

namespace Orvanta {

class ItemBoxWithText;
class ItemReverseLinkUI;

// An item that a popup of the study room shows. None are needed of the one that a study yields.
struct StudyRoomMatrialTipInfo {
    ItemBoxWithText* box = nullptr;
    std::string itemId;
    int needed = 0;
};

// Base of the popups about one study room: what it yields, and the price of its next level.
class StudyRoomPopup : public ObservesRecord<ModuleUI> {
public:
    void OBS_materialChanged(const std::string& itemId) override;

    // The server has unlocked or upgraded the room.
    std::function<void()> m_raisedCallback;

protected:
    bool initWithRoom(const StudyRoomData& room, const std::string& layoutFile,
                      const std::vector<ChildBinding>& children);
    // Level, bed, effect and item.
    void showYield();
    // In the boxes and the coin's place of this node. Whether the player can pay is decided here, once.
    void showPrice(Node& holder);
    void payPrice(std::vector<std::string> sounds);
    // Between the stages and the shop in the window that tells where a missing item is got.
    virtual void addOtherLinks(ItemReverseLinkUI& window, const std::string& itemId);

private:
    void showItem(ItemBoxWithText& box, const std::string& itemId, int needed);
    void showWhereToGet(const std::string& itemId, int needed);
    void refuse() const;

    StudyRoomData m_room;
    std::vector<StudyRoomMatrialTipInfo> m_items;
    bool m_isEnough = false;
};

}  // namespace Orvanta
