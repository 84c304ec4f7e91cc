#pragma once

#include <string>

namespace engine {
class ListView;
}

namespace Orvanta {

class CustomEntInfoData;
class ItemBoxWithText;

// How a list shows a friendship set.
struct FriendshipRowLook {
    // Its child "root-layout" is the row.
    const char* layoutFile;
    float boxSide;
    Size cellSize;
    Vec2 boxPlace;
};

// A row for each set of this character, in the place of all that the list held. Members whom the player lacks
// are gray and tell where their fragments are; the town opens the named window again afterwards.
void fillFriendshipRows(ListView& list, const std::string& characterId, const FriendshipRowLook& look,
                        const std::string& returnName);

// Of a detected member, with its tooltip while the box is held.
ItemBoxWithText* createMemberBox(const CustomEntInfoData& member);

}  // namespace Orvanta
