#pragma once

namespace engine {
class Armature;
}

namespace Orvanta {

class CharacterData;
class EntityObject;

// The figure of the character window, and the show that it makes of new clothes.
class CharFigure {
public:
    // The armature file of that show.
    static constexpr char kChangeEffect[] = "texture/effect/Huan/Huan.csb";

    explicit CharFigure(Node& holder);

    void show(const CharacterData& character);
    // Looks and numbers of all that the character wears now.
    void dress(const CharacterData& character);
    void celebrate(const CharacterData& character, bool isSetCompleted, int rarity);
    void setGlobalZOrder(float order);

private:
    void playOnce(const std::string& movement);

    Node& m_holder;
    // Each is null when its file is missing.
    Armature* m_changeEffect = nullptr;
    EntityObject* m_entity = nullptr;
};

}  // namespace Orvanta
