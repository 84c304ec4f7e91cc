/*
 * Opens a window with one character's friendship sets. The static persentLayer creates it, fills
 * it and only then adds it to the windows. init has to run before setCharId, because it binds the
 * list that the rows go into.
 */
#include "features/characters/collection/CharFriendshipPersentLayer.h"

#include "core/layout/showChild.h"
#include "engine/ui/ListView.h"
#include "features/characters/collection/FriendshipRows.h"

namespace Orvanta {
namespace {

constexpr FriendshipRowLook kRows{.layoutFile = "UI/FuncMenuLayerRes/PolicyUI/CharFriendshipTabPattern.csb",
                                  .boxSide = 60,
                                  .cellSize = {88.4f, 86.4f},
                                  .boxPlace = {51.2f, 45.2f}};

}  // namespace

void CharFriendshipPersentLayer::persentLayer(const std::string& characterId, const std::string& returnName) {
    CharFriendshipPersentLayer* window = create();
    // If the layout could not be loaded there is nothing to fill, and no window opens.
    if (!window) return;
    window->setCharId(characterId, returnName);
    addModuleUI(window);
}

bool CharFriendshipPersentLayer::init() {
    return initWithLayout("UI/FuncMenuLayerRes/PolicyUI/CharFriendshipLayer.csb",
                          {bind("content-listview", m_list), onTap("closeBtn", [this] { closeIfOnTop(); })});
}

void CharFriendshipPersentLayer::setCharId(const std::string& characterId, const std::string& returnName) {
    fillFriendshipRows(*m_list, characterId, kRows, returnName);
    // Counts the rows after filling, so the label appears just when the list is empty.
    showChild(*m_rootNode, "none-label", m_list->getItemCount() == 0);
}

}  // namespace Orvanta
