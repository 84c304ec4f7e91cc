#pragma once

#include <array>

namespace Orvanta {

// The numbers are the server's.
enum class SchedulePhase : int {
    Registration = 1,
    Preliminaries = 2,
    BeforeQuarterFinals = 3,
    QuarterFinals = 4,
    BeforeSemiFinals = 5,
    SemiFinals = 6,
    BeforeFinal = 7,
    Final = 8,
    Finished = 9,
};

// What goes on in a phase of the world match.
struct PhaseTraits {
    const char* countdownKey = "";
    bool hasFights = false;
    // Where betting is open: the place of that bet in the player's list, and the matches that it is on.
    int betIndex = -1;
    int firstMatch = 0;
    int matchCount = 0;
};

// In an unknown phase nothing goes on.
constexpr PhaseTraits traitsOf(SchedulePhase phase) {
    constexpr std::array<PhaseTraits, 9> kPhases{{
        {.countdownKey = "id_next_preliminary"},
        {.countdownKey = "id_preliminary_ing", .hasFights = true},
        {.countdownKey = "id_next_M84", .betIndex = 0, .firstMatch = 0, .matchCount = 4},
        {.countdownKey = "id_M84_ing", .hasFights = true},
        {.countdownKey = "id_next_M42", .betIndex = 1, .firstMatch = 4, .matchCount = 2},
        {.countdownKey = "id_M42_ing", .hasFights = true},
        {.countdownKey = "id_next_M21", .betIndex = 2, .firstMatch = 6, .matchCount = 1},
        {.countdownKey = "id_M21_ing", .hasFights = true},
        {.countdownKey = "id_next_schedule"},
    }};
    if (phase < SchedulePhase::Registration || phase > SchedulePhase::Finished) return {};
    return kPhases[static_cast<int>(phase) - 1];
}

}  // namespace Orvanta
