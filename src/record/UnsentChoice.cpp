#include "record/UnsentChoice.h"

namespace Orvanta {
namespace {

// Filled while the program's objects are built, in any order.
std::vector<std::function<UnsentChoice::PutBack()>>& keepers() {
    static std::vector<std::function<UnsentChoice::PutBack()>> keepers;
    return keepers;
}

}  // namespace

UnsentChoice::UnsentChoice(std::function<PutBack()> keep) {
    keepers().push_back(std::move(keep));
}

UnsentChoice::PutBack UnsentChoice::keepAll() {
    std::vector<PutBack> kept;
    for (const auto& keep : keepers())
        if (PutBack putBack = keep()) kept.push_back(std::move(putBack));
    return [kept = std::move(kept)](const FormerIds& former) {
        for (const PutBack& putBack : kept) putBack(former);
    };
}

}  // namespace Orvanta
