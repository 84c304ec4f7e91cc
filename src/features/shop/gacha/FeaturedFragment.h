#pragma once

#include <string>

namespace engine {
class Node;
}

namespace Orvanta {

class ItemBoxWithText;
class OrvantaRichLabel;

// A fragment that the limited gacha is about, with how many the player has.
class FeaturedFragment {
public:
    // There are three, from 0.
    FeaturedFragment(Node& root, int index);

    // Empty hides it.
    void setFragment(const std::string& id) { m_id = id; }
    // Writes the description of what it completes into that label.
    void refreshHead(OrvantaRichLabel& description);

private:
    std::string m_id;
    ItemBoxWithText* m_box = nullptr;
    OrvantaRichLabel* m_haveLabel = nullptr;
    Node* m_glow = nullptr;
};

}  // namespace Orvanta
