#pragma once

#include <functional>
#include <string>

#include "config/tables/EquipTables.h"

namespace Orvanta {

class SlideUINew;

// The smiths side by side. The one in the middle forges, if the player has that character.
class ForgeSmithSlide {
public:
    void bind(Node* page);
    // With this smith in the middle; without a name the character's own, and else the first owned one.
    void rebuild(const std::string& name, const std::string& characterId);
    void setMovable(bool isMovable);
    // The mark of the middle is gone while a finger moves them.
    void updateMark() const;

    // "locked" for one that the player doesn't have.
    const std::string& getName() const { return m_curForgeEntName; }
    // Empty unless it is locked.
    const std::string& getLockedCharId() const { return m_lockedCharId; }
    // Null when it is locked.
    const ForgeEntInfo* getInfo() const;
    float getBuff(ForgeAttachType type) const;

    // Another one has come into the middle.
    std::function<void()> m_onChanged;

private:
    Node* createPage(int index, const std::string& characterId);
    void centre(int index);
    void onTapped(int index, const std::string& characterId);
    void showDescription(const std::string& characterId) const;
    void hideDescription() const;

    Node* m_page = nullptr;
    Node* m_holder = nullptr;
    Node* m_mark = nullptr;
    Node* m_backdrop = nullptr;
    SlideUINew* m_charSlide = nullptr;
    bool m_isMovable = true;
    int m_centreIndex = -1;
    std::string m_curForgeEntName;
    std::string m_lockedCharId;
};

// Null for an unknown smith.
const CharacterEntInfo* findCharacterOfSmith(const std::string& name);

}  // namespace Orvanta
