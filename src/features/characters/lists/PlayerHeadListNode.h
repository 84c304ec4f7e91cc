#pragma once

#include <functional>
#include <string>
#include <vector>

#include "features/characters/lists/HeadStrip.h"

namespace Orvanta {

struct PlayerHeadListModel {
    std::string playerId;
    std::string avatar;
    std::string name;
    // The strip's own; null until it shows this player.
    ItemBoxWithText* box = nullptr;
};

// Other players to choose from. A short strip ends in the offer to find more friends.
class PlayerHeadListNode : public HeadStrip {
public:
    static PlayerHeadListNode* create() { return createObject<PlayerHeadListNode>(); }

    void refreshUI(const std::vector<PlayerHeadListModel>& models);
    // Those who are not listed yet.
    void appendData(const std::vector<PlayerHeadListModel>& models);
    void selectPlayer(const std::string& playerId);
    void onHeadClicked(const std::string& playerId);
    void onAddFriendClicked();
    bool appendItem() override;

    std::function<void(const std::string& playerId)> m_headCallback;

private:
    void addUnknown(const std::vector<PlayerHeadListModel>& models);
    void appendInvitation();
    void finishBox(ItemBoxWithText& box, const std::string& name, std::function<void()> onTap);

    std::vector<PlayerHeadListModel> m_models;
    std::size_t m_headCount = 0;
    bool m_isPlaceholderShown = false;
};

}  // namespace Orvanta
