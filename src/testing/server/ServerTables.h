#pragma once

#include <string>
#include <vector>

#include "engine/base/Value.h"

namespace Orvanta {

// The tables of the package as the servers have them. Their files are read anew each time, and the game's
// own are left alone: those may be loading on another thread.
namespace ServerTables {

// None when the file is missing.
const engine::Value& readJson(const std::string& file);
// The object whose member has this value, from a JSON file with a list of them; none when there is none.
engine::Value findRow(const std::string& file, const std::string& key, const std::string& id);
// What this VIP level allows; above the table, what its highest one does.
engine::Value findVip(int level);
int getParameter(const std::string& id, int fallback);
float getFraction(const std::string& id, float fallback);
// The row of a piece of equipment; none when there is none.
engine::Value findEquipKind(const std::string& infoId);

// "spExpend", "teamExp"...
engine::Value findStage(const std::string& name);
// Lists of rewards, each with commas.
std::vector<std::string> findCompleteRewards(const std::string& stageName);
// The ids of what lies hidden there.
std::vector<std::string> findTreasures(const std::string& stageName);
// Those of a character that have levels, the burst skill last.
std::vector<std::string> findSkills(const std::string& infoId);
// "Title", "Hp", "HpAdd", "SkillList", the burst's "SkillId"...
engine::Value findCharacter(const std::string& infoId);

struct Chapter {
    // "rewardIds1", "totalRewards"...
    engine::Value attributes;
    std::vector<std::string> stages;
    // Where its main road ends.
    std::string lastStage;
};
// Without stages when there is none of this index.
Chapter findChapter(int index);

struct StagePlace {
    // -1 for a stage of no chapter.
    int section = -1;
    bool isMainRoad = false;
    std::vector<std::string> next;
};
StagePlace findPlace(const std::string& stageName);

}  // namespace ServerTables
}  // namespace Orvanta
