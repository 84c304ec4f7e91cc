/*
 * Shows the price of a locked room and pays it through the base popup. The price is filled in
 * after initWithRoom, straight under the root node, since this layout has no separate holder for
 * it.
 */
#include "modes/pve/study/StudyRoomUnlockUI.h"

#include "core/widgets/ButtonBinding.h"
#include "features/activities/missions/MissionManager.h"
#include "features/items/ItemReverseLinkUI.h"

namespace Orvanta {

bool StudyRoomUnlockUI::init(const StudyRoomData& room) {
    if (!initWithRoom(room, "UI/StudyRoomUI/RoomUnlockLayer.csb",
                      {
                          onTap("closeBtn", [this] { closeIfOnTop(); }),
                          labelledButton("unlockBtn", "Unlock", ButtonWithLabel::ColorType::gold,
                                         [this] {
                                             payPrice({"unlock2", SoundID::SD_SR_UNLOCK_ROOM});
                                         }),
                      }))
        return false;
    showPrice(*m_rootNode);
    return true;
}

void StudyRoomUnlockUI::addOtherLinks(ItemReverseLinkUI& window, const std::string& itemId) {
    // A mission that gives the missing item is linked in place of the base's gacha link, which
    // remains for items without one.
    Mission* mission = MissionManager::getInstance()->findGetableMissionByItemId(itemId);
    mission ? window.addAchDirect(mission) : window.addGachaDirect();
}

}  // namespace Orvanta
