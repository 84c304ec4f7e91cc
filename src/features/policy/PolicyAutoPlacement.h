#pragma once

#include "features/policy/PolicyLine.h"
#include "record/types/LogicColorType.h"

namespace Orvanta {

class PolicyEntData;

// Fills a board line by line: the far end gets the strongest piece whose side matches the near end, or else,
// when it is empty, the strongest one left.
class PolicyAutoPlacement {
public:
    // Instance ids by slot, with the character in the centre.
    static std::map<int, int> fill(std::map<int, int> content, const std::vector<PolicyLine>& lines);
    // Of a side, counted from 0, of what lies on a slot; nothing when the record lacks that.
    static std::optional<LogicColorType> detectCharColor(int slot, int instanceId, int side);

private:
    explicit PolicyAutoPlacement(std::map<int, int> content);

    // Whether the near end is occupied and the far one open.
    bool fillEnd(const PolicyLine::End& near, const PolicyLine::End& far);
    bool isPlaced(int pieceId) const;

    std::map<int, int> m_content;
    // The strongest first.
    std::vector<const PolicyEntData*> m_candidates;
};

}  // namespace Orvanta
