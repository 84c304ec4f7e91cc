#pragma once

#include <string>
#include <vector>

namespace Orvanta {

// An answer has told so much of this that the player has now: a member of the record, or one thing by its id.
void noteTold(const std::string& total);
// In place of that: a whole record has told all.
inline constexpr char kWholeRecord[] = "whole record";
// Requests are numbered as they go out. What the answer to an earlier one tells is from before the deed.
void noteAnswerTo(int request);

// Whether the answers to a deed have left a total to the game. One that is as the game had it is told, too.
// When the answer is lost, the record tells that the deed is done, and all that has come of it.
class Untold {
public:
    // As the request goes out; any of these tells it.
    explicit Untold(std::vector<std::string> totals = {});
    // Once the answer is read.
    explicit operator bool() const;

private:
    std::vector<std::string> m_totals;
    int m_moment;
};

}  // namespace Orvanta
