#pragma once

#include <map>
#include <string>
#include <vector>

namespace Orvanta {

class CharacterData;
class EquipData;
struct EquipBaseDataInfo;
struct EquipSetInfo;

// The pieces of rich text that describe equipment. Lines end with their line feed.
namespace equip_texts {

std::string powerLine(int power);
// "Atk 80+20" for the key "Atk"; empty for a total below 1. A base of 0 shows the total alone.
std::string valueLine(const std::string& key, int base, int total);
// One description of an effect, with its percentage in the place of "{r}". No line feed.
std::string describeEffect(const std::string& description, int value);
std::string effectLines(const EquipBaseDataInfo& kind);
// "Assassin,Master", or the word for all.
std::string jobNames(const EquipBaseDataInfo& kind);
// No line feed.
std::string jobLine(const EquipBaseDataInfo& kind);
std::string partIcon(const EquipBaseDataInfo& kind);

// The kinds of the pieces that the character wears, by set and in the order of its slots.
std::map<std::string, std::vector<std::string>> wornBySet(const CharacterData* character);
// Whose pieces count for a set: the wearer's, and else the leader's.
const CharacterData* wearerOrLeader(const EquipData* equip);
// One for two pieces, the next for three.
std::vector<std::string> setEffects(const EquipSetInfo& set);
int setPieceTotal(const EquipSetInfo& set);
// Those that so many pieces reach are yellow.
std::string setEffectLines(const EquipSetInfo& set, int wornCount);

struct SetLook {
    // Stands before the title's colour, "[fontColor=".
    const char* titleTag;
    int dividerShift;
};
// Title with progress, effects, and the names of the pieces.
std::string setProgress(const EquipSetInfo& set, const CharacterData* wearer, const SetLook& look);

}  // namespace equip_texts
}  // namespace Orvanta
