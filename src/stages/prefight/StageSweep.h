#pragma once

namespace Orvanta {

class StageInfoUI;

// What a wish to sweep comes to.
struct SweepPlan {
    enum class Verdict { go, nothing, lacksEnergy, lacksTickets, lacksEntries };

    struct Means {
        int wanted = 1;
        int tickets = 0;
        int energy = 0;
        int costOfOne = 0;
        // None for a stage that has no daily limit.
        std::optional<int> entries;
    };

    static SweepPlan make(const Means& means);

    Verdict verdict = Verdict::go;
    int rounds = 0;
};

// Asks whether to clear the window's stage without playing it, and has the server do so.
void offerSweep(StageInfoUI& window);

}  // namespace Orvanta
