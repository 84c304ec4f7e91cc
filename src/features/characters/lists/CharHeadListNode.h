#pragma once

#include <functional>
#include <string>
#include <vector>

#include "features/characters/lists/HeadStrip.h"

namespace Orvanta {

class CharacterData;

// The player's characters to choose from: the leader first, then the strongest.
class CharHeadListNode : public HeadStrip {
public:
    static CharHeadListNode* create() { return createObject<CharHeadListNode>(); }
    void initAfterCSBLoaded() override;

    void refreshUI();
    void refreshChar(const std::string& characterId, bool resort);
    // Of the heads still to come: those that are there keep their places.
    void resortHeads();
    void selectChar(const std::string& characterId);
    void onHeadClicked(const std::string& characterId);
    bool appendItem() override;
    void appendDummyItem();

    std::function<void(const CharacterData&)> m_headCallback;

private:
    struct Entry {
        std::string id;
        int instanceId = -1;
        ItemBoxWithText* box = nullptr;
    };

    void showHead(const Entry& entry) const;

    std::vector<Entry> m_entries;
    std::string m_selectedId;
};

}  // namespace Orvanta
