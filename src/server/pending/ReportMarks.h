#pragma once

#include <map>
#include <optional>
#include <string>

namespace Orvanta {

class ReplyObject;

// By which a record tells whether the end of a battle has arrived, though its answer was lost: two steps of
// the tutorial that belong to this phone. Each report finishes the one and takes back the other, by turns.
class ReportMarks {
public:
    using Steps = std::map<std::string, bool>;

    // The next report's: 1 or 2.
    int next();
    // What the report says of the tutorial.
    Steps describe(int mark) const;
    // For whatever else tells the tutorial: a server may take that for the whole, too.
    Steps addTo(Steps steps) const;
    // Some phone has reported before.
    bool areInUse() const { return !m_phone.empty() || !m_steps.empty(); }
    // The server's record has them, or a report that has arrived.
    void take(const ReplyObject& known);
    // Nothing where the record can't tell.
    std::optional<bool> isIn(const ReplyObject& record, int mark) const;

    std::string m_phone;
    // The last one that the server had; 0 before the first.
    int m_last = 0;

private:
    std::string nameStep(int mark) const { return m_phone + (mark == 1 ? "a" : "b"); }
    int find(const Steps& steps) const;

    // All phones', as the server has them.
    Steps m_steps;
};

}  // namespace Orvanta
