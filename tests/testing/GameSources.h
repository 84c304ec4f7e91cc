#pragma once

#include <string>
#include <vector>

namespace Orvanta {

// A text in double quotes, and where it stands in the code.
struct Literal {
    std::string text;
    // The call that it lies in, and in which argument, from 0.
    std::string callee;
    int argument = 0;
    // The statement up to it, without spaces and other texts.
    std::string lead;
    // A "+" follows it.
    bool isContinued = false;

    bool isFirstArgumentOf(const std::string& function) const { return callee == function && argument == 0; }
};

struct GameSource {
    std::string path;
    std::string code;
    std::vector<Literal> literals;
};

// The files of src/ without the engine and the stand-ins, for tests that hold what they name against what
// there is.
std::vector<GameSource> readGameSources();

}  // namespace Orvanta
