/*
 * Keeps the arena's order as a list of ids in the server's shared data and answers who stands at a
 * rank and how strong they are. Each ladder works on its own copy, read when it is built, and a
 * method that changes the order writes the whole copy back, so an older ladder must not be used
 * after a newer one has changed it. Made-up teams are worked out from the number in their id,
 * while other ids lead to a player's data. Ranks asked for must lie between 1 and getSize().
 */
#include "testing/server/functions/pvp/ArenaLadder.h"

#include "core/base/ClampedNumbers.h"
#include "record/types/BattlePoint.h"
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerTables.h"

namespace Orvanta {

namespace {

constexpr int kMadeUpTeams = 60;
constexpr int kHeadIcons = 5;
constexpr std::string_view kMadeUpId = "arenaTeam_";
constexpr std::array kFirstNames{"Ash",   "Birch", "Cinder", "Dusk", "Elm",
                                 "Flint", "Gale",  "Holly",  "Iron", "Jade"};
constexpr std::array kSecondNames{"blade", "crane", "fang", "hand", "step", "wind"};
constexpr std::array kCharacters{"ASSA_1", "MASTER_1", "SWORD_1", "Girl_by", "HERCULE_1", "GSWORD_1"};

bool isMadeUp(const std::string& id) {
    return id.starts_with(kMadeUpId);
}

// The rank at which it has begun.
int numberOfTeam(const std::string& id) {
    // For made-up ids only: "arenaTeam_12" gives 12. The number stays with the team wherever it
    // moves.
    return Value(id.substr(kMadeUpId.size())).asInt();
}

// Who comes to the arena for the first time has one hero.
int sizeOfTeam(int number) {
    // Teams 51 to 60 have one fighter, 36 to 50 two and 1 to 35 the full three.
    return number > 50 ? 1 : number > 35 ? 2 : ArenaLadder::kTeamSize;
}

Value makeFighter(const char* infoId, int level) {
    Value row = ServerTables::findCharacter(infoId);
    // The plain column holds for level 1, and each further level adds the "Add" column: 100 with 8
    // a level makes 100 + 4 * 8 = 132 at level 5.
    const auto grown = [&](const std::string& column) {
        return row[column].asInt() + (level - 1) * row[column + "Add"].asInt();
    };
    const int atk = grown("Attack"), def = grown("Defence"), hp = grown("Hp"), skill = grown("Skill");
    return ValueMap{{"infoId", infoId}, {"id", -1},       {"level", level},
                    {"starLevel", 1},   {"atk", atk},     {"def", def},
                    {"hp", hp},         {"skill", skill}, {"power", calcBattlePoint(atk, def, hp, skill)}};
}

}  // namespace

ArenaLadder::ArenaLadder(ServerCall& call) : m_call(call) {
    for (const Value& id : call.shared()["arenaLadder"].asList()) m_ids.push_back(id.asString());
    // An empty ladder gets the teams 1 to 60 in this order, so each number is also the first rank.
    // A stored one with 60 or more ids gets none. Nothing is written back yet.
    for (int number = getSize() + 1; number <= kMadeUpTeams; ++number)
        m_ids.push_back(std::string(kMadeUpId) + std::to_string(number));
}

void ArenaLadder::admitCaller() {
    // Only who is missing is put at the end, so a further visit keeps the rank.
    if (getOwnRank() == 0) m_ids.push_back(m_call.player()["record_id"].asString());
    // Stored even for a known caller, so that teams just made by the constructor are kept.
    store();
}

void ArenaLadder::store() const {
    m_call.shared()["arenaLadder"] = ValueList(m_ids.begin(), m_ids.end());
}

int ArenaLadder::rankOf(const std::string& recordId) const {
    const auto place = std::ranges::find(m_ids, recordId);
    return place == m_ids.end() ? 0 : static_cast<int>(place - m_ids.begin()) + 1;
}

void ArenaLadder::swap(int rank, int otherRank) {
    // Everybody between the two keeps their rank.
    std::swap(m_ids.at(rank - 1), m_ids.at(otherRank - 1));
    store();
}

void ArenaLadder::putMadeUpTeamsFirst(int count) {
    // Finds the shortest front part with so many made-up teams in it; everybody behind that part
    // stays in place.
    auto end = m_ids.begin();
    while (count > 0 && end != m_ids.end()) count -= isMadeUp(*end++) ? 1 : 0;
    // It must be stable, as both the teams and the players keep their order among themselves. With
    // one team to pass, player, player, team, team becomes team, player, player, team.
    std::stable_partition(m_ids.begin(), end, isMadeUp);
    store();
}

Value* ArenaLadder::findPlayer(int rank) const {
    const std::string& id = m_ids.at(rank - 1);
    return isMadeUp(id) ? nullptr : &m_call.playerOf(accountOfRecordId(id));
}

Value ArenaLadder::describe(int rank) const {
    const std::string& id = m_ids.at(rank - 1);
    if (Value* player = findPlayer(rank))
        return ValueMap{{"id", id},
                        {"rank", rank},
                        {"name", (*player)["recordName"]},
                        {"iconID", std::to_string((*player)["playerHeadIconIdx"].asInt())},
                        {"winNum", (*player)["arena"]["wins"].asInt()},
                        {"loseNum", (*player)["arena"]["losses"].asInt()}};

    const int number = numberOfTeam(id);
    // The second name moves on by one after each ten teams, which keeps all 60 names different.
    // Index 0 is "Ashblade" and index 30 "Ashhand"; without that step both would be "Ashblade".
    const auto index = static_cast<std::size_t>(number - 1);
    // Better teams have won more: team 1 has 121 wins and 4 losses, team 60 has 3 and 34.
    return ValueMap{{"id", id},
                    {"rank", rank},
                    {"name", std::string(kFirstNames[index % kFirstNames.size()]) +
                                 kSecondNames[(index + index / kFirstNames.size()) % kSecondNames.size()]},
                    {"iconID", std::to_string(number % kHeadIcons)},
                    {"winNum", 2 * (kMadeUpTeams - number) + 3},
                    {"loseNum", number / 2 + 4}};
}

Value ArenaLadder::describeFighters(int rank) const {
    if (Value* player = findPlayer(rank)) return describeTeam(*player);

    const int number = numberOfTeam(m_ids.at(rank - 1));
    // Team 1 has level 1 + 118 / 3 = 40, team 60 level 1.
    const int level = 1 + (kMadeUpTeams - number) * 2 / 3;
    Value fighters;
    for (int position = 1; position <= sizeOfTeam(number); ++position)
        fighters[std::to_string(position)]["charData"] =
            makeFighter(kCharacters[(number + position) % kCharacters.size()], level);
    return fighters;
}

int ArenaLadder::getPower(int rank) const {
    Value fighters = describeFighters(rank);
    int power = 0;
    for (const auto& [position, fighter] : fighters.asMap()) {
        Value character = fighter.asMap().at("charData");
        // Worked out from the four values of each fighter, so players and made-up teams are
        // measured alike; the sum is clamped instead of overflowing.
        power = clampedSum(power, calcBattlePoint(character["atk"].asInt(), character["def"].asInt(),
                                                  character["hp"].asInt(), character["skill"].asInt()));
    }
    return power;
}

}  // namespace Orvanta
