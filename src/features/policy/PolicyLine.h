#pragma once

namespace Orvanta {

// A line of a board: it joins a side of one piece with a side of another.
struct PolicyLine {
    // Both count from 0.
    struct End {
        int slot = 0;
        int side = 0;
    };

    // From "line_1_2_3_4": piece and side of each end, counted from 1. Nothing for a name that has fewer
    // numbers, or whose ends are not on a board of so many pieces.
    static std::optional<PolicyLine> read(const std::string& name, int pieceCount);

    End from;
    End to;
    Node* picture = nullptr;
};

}  // namespace Orvanta
