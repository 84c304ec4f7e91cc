/*
 * Shows what one room yields and sells its next level, with the base popup doing the yield, the
 * price and the payment. init has to get through initWithRoom first, as the later steps use the
 * nodes and the stored room.
 */
#include "modes/pve/study/StudyRoomInfoUI.h"

#include "config/LocaleManager.h"
#include "core/widgets/ButtonWithLabel.h"

namespace Orvanta {

bool StudyRoomInfoUI::init(const StudyRoomData& room) {
    Node* price = nullptr;
    Node* highestLevel = nullptr;
    ButtonWithLabel* upgrade = nullptr;
    if (!initWithRoom(
            room, "UI/StudyRoomUI/RoomInfoLayer.csb",
            {
                bind("needInfoNode", price),
                bind("maxLevNode", highestLevel),
                bind("upgradeBtn", upgrade),
                showText("needInfoNode/descLabel",
                         localized("id_nextStudyRoomEff_%d%%", Value(room.nextEffectK * 100).asInt())),
                onTap("closeBtn", [this] { close(); }),
                onTap("upgradeBtn", [this] { payPrice({"levelup"}); }),
            }))
        return false;
    showYield();
    // An empty item price marks the highest level. The price then gives way to maxLevNode, the
    // button reads Max, and showPrice is skipped, which leaves m_isEnough false.
    const bool canRise = !room.uploadNeedItems.empty();
    price->setVisible(canRise);
    highestLevel->setVisible(!canRise);
    upgrade->setAvailable(canRise);
    upgrade->setBtnLabelString(localized(canRise ? "Upgrade" : "Max"));
    if (canRise) showPrice(*price);
    return true;
}

void StudyRoomInfoUI::registerNeedToGuideNode() {
    m_parentGuideHelper->registerNodeToGuideMap(m_rootNode->getChildByName("closeBtn"),
                                                "guide_hangupInfoUIClose", "hangupInfoUIClose");
}

void StudyRoomInfoUI::close() {
    closeIfOnTop();
    finishGuideStep();
}

}  // namespace Orvanta
