#include "features/policy/PolicyLine.h"

#include "core/base/Logging.h"
#include "core/text/TextHelpers.h"
#include "features/policy/PolicyAtomNode.h"

namespace Orvanta {

std::optional<PolicyLine> PolicyLine::read(const std::string& name, int pieceCount) {
    constexpr std::size_t kPrefixLength = 5;
    if (name.size() < kPrefixLength) return {};
    const std::vector<int> numbers = splitToIntVector(name.substr(kPrefixLength), "_");
    const auto isOnBoard = [pieceCount](int piece, int side) {
        return piece >= 1 && piece <= pieceCount && side >= 1 && side <= PolicyAtomNode::kSides;
    };
    if (numbers.size() < 4 || !isOnBoard(numbers[0], numbers[1]) || !isOnBoard(numbers[2], numbers[3])) {
        LogError("PolicyLine", ("not a line of this board: " + name).c_str());
        return {};
    }
    return PolicyLine{.from = {numbers[0] - 1, numbers[1] - 1}, .to = {numbers[2] - 1, numbers[3] - 1}};
}

}  // namespace Orvanta
