#pragma once

namespace Orvanta {

// The kind of a stage. The record keeps one lineup for each; requests carry the numbers.
enum class StageType : int {
    Normal = 0,
    Tower = 1,
    LivePvp = 2,
    Arena = 3,
    TeamRaid = 4,
    TrialHub = 5,
    ExpRaid = 6,
    CoinRaid = 7,
    Hub = 8,
    PubBoss = 9,
    DemoStage = 10,
    Prologue = 11,
    CoinStage = 12,
    PveDuel = 13,
    Wanted = 14,
    RoleHistory = 15,
    GoldMine = 16,
};

}  // namespace Orvanta
