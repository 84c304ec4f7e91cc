#pragma once

#include <string>

#include "engine/base/Value.h"

namespace Orvanta {

// The tables of the package as the servers have them. They are read anew each time: the game's own may be
// loading on another thread.
namespace ServerTables {

// The object whose member has this value, from a JSON file with a list of them; none when there is none.
engine::Value findRow(const std::string& file, const std::string& key, const std::string& id);
// What this VIP level allows; above the table, what its highest one does.
engine::Value findVip(int level);
int getParameter(const std::string& id, int fallback);

// "spExpend", "teamExp"...
engine::Value findStage(const std::string& name);
// "Hp", "HpAdd"...
engine::Value findCharacter(const std::string& infoId);

struct StagePlace {
    int section = -1;
    // Empty for the last one of the section.
    std::string next;
    // The first stage of the next section, or empty.
    std::string nextSection;
};
StagePlace findPlace(const std::string& stageName);

}  // namespace ServerTables
}  // namespace Orvanta
