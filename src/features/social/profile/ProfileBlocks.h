#pragma once

#include <optional>
#include <string>
#include <vector>

namespace engine {
class ListView;
class Node;
}  // namespace engine

namespace Orvanta {

// The blocks of a list that a player's own profile and another player's card have in common.

struct ProfileBasics {
    std::string headIcon;
    std::string name;
    int power;
    int level;
    int exp;
};
// Returns the block's layout.
Node* addBasicBlock(ListView& list, const ProfileBasics& player);
void showProfileHead(Node& basicBlock, const std::string& headIcon);

struct ProfileCharacter {
    std::string infoId;
    int starLevel;
    // None draws no frame for it.
    std::optional<int> advanceLevel;
};
struct CharacterGridLook {
    float pitch;
    float scale;
};
// As high as its rows of four need.
void addCharacterBlock(ListView& list, const std::vector<ProfileCharacter>& characters,
                       const CharacterGridLook& look);

// Null when the layout is missing.
Node* addProfileBlock(ListView& list, const std::string& file, float height);

}  // namespace Orvanta
