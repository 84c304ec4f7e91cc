#pragma once

#include <string>

#include "config/GameTypes.h"
#include "features/characters/BaseAdds.h"

namespace Orvanta {

class CharacterData;
class ItemBoxWithText;
struct CharacterEntInfo;

inline constexpr int kMaxStarLevel = 5;

// What the box of an entry shows. It points into the record: use it at once.
struct EntBagIconViewData {
    // The box may be null.
    void updateToIcon(ItemBoxWithText* box) const;

    int m_rarity = 0;
    int m_starLevel = 0;
    std::string m_headIcon;
    bool m_owned = false;
    // Of characters only.
    const CharacterEntInfo* m_charInfo = nullptr;
    const CharacterData* m_charData = nullptr;
};

// What the windows tell about an entry of the collection.
struct EntBagInfoViewData : EntBagIconViewData {
    // Fragments that recruit it or, when it is owned, give its next star; at the last star those of that one.
    int getFragmentsForNextStep() const;

    // Keys.
    std::string m_title;
    std::string m_desc;
    std::string m_intro;

    int m_fragmentOwned = 0;
    // To recruit it.
    int m_fragmentNeeded = 0;
    bool m_hasFragmentInfo = true;
    std::string m_fragmentId;

    // To every character, for being owned.
    BaseAdds m_collectAdds{};
    BaseAdds m_ownAdds{};
};

// A character, formation entity or aid in a grid, owned or not.
struct EntBagData {
    enum class State : int { Plain = 0, Available = 1, Working = 2, Used = 3 };

    // With the player's first one of that id, if there is one.
    static EntBagData find(ItemType type, const std::string& infoId);

    // Null when it is of another type, unknown or not owned.
    const CharacterData* getCharEntData() const;
    const AidEntData* getAidEntData() const;
    const PolicyEntData* getPolicyEntData() const;
    const CharacterEntInfo* getCharEntInfo() const;
    const AidEntInfo* getAidEntInfo() const;
    const PolicyEntInfo* getPolicyEntInfo() const;

    EntBagIconViewData getIconViewData() const;
    EntBagInfoViewData getInfoViewData() const;

    ItemType m_type = ItemType::PlayRole;
    // -1 when the player lacks it.
    int m_instanceId = -1;
    std::string m_infoId;
    // The grid's, while it has made one.
    ItemBoxWithText* m_cell = nullptr;
    State m_state = State::Plain;
};

}  // namespace Orvanta
