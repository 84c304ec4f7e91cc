#pragma once

#include <string>
#include <vector>

namespace Orvanta {

class PreloadedFiles;
struct AidEntInfo;
struct BaseEntityInfo;
struct CharacterEntInfo;
struct WorldConfigInfo;

// Lists the armatures and skins that the fighters of a map need. Whoever has no record needs none.
class FighterFiles {
public:
    explicit FighterFiles(PreloadedFiles& files) : m_files(files) {}

    // The player, the team and its aids, the map's NPCs, and all that their skills show and summon.
    void addBattle(const WorldConfigInfo& info);
    // A figure in its own skins, with this equipment.
    void addLook(const BaseEntityInfo& entity, const std::vector<std::string>& equipIds);

private:
    void addCharacter(const CharacterEntInfo* character);
    void addTeam();
    void addAids(const CharacterEntInfo* player);
    void addAid(const AidEntInfo& aid, const CharacterEntInfo* player);
    void addNpc(const std::string& npcId);
    void addSkins(const std::vector<std::string>& skinIds);
    void addEquipSkins(const std::vector<std::string>& equipIds);

    PreloadedFiles& m_files;
};

}  // namespace Orvanta
