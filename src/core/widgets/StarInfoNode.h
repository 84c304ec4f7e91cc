#pragma once

namespace Orvanta {

// A row of up to five stars.
class StarInfoNode : public Node {
public:
    static StarInfoNode* create(int level) { return createObject<StarInfoNode>(level); }
    using Node::init;
    bool init(int level);

    void setStarLevel(int level);
    // One star for each 20 points of rarity; anything but 1 to 100 changes nothing.
    void setStarLevelByRarity(int rarity);

private:
    Node* m_container = nullptr;
};

}  // namespace Orvanta
