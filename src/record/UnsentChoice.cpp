#include "record/UnsentChoice.h"

#include "record/FormerIds.h"
#include "record/GuessedIds.h"

namespace Orvanta {
namespace {

using Keepers = std::vector<std::pair<const UnsentChoice*, std::function<UnsentChoice::PutBack()>>>;

// Filled while the program's objects are built, in any order. Windows may outlive what is destroyed at its
// end.
Keepers& keepers() {
    static Keepers& keepers = *new Keepers();
    return keepers;
}

// The server numbers otherwise only what the game has numbered by itself. When there is nothing of that, who
// is missing has gone, and no other of the kind takes the place.
template <class Entity>
UnsentChoice follow(std::span<int> ids, FormerIdsOf<Entity> FormerIds::*kind) {
    return UnsentChoice([=]() -> UnsentChoice::PutBack {
        if (GuessedIds::getInstance()->isEmpty()) return nullptr;
        return [=](const FormerIds& former) {
            for (int& id : ids) id = (former.*kind).follow(id);
        };
    });
}

}  // namespace

UnsentChoice::UnsentChoice(std::function<PutBack()> keep) {
    keepers().emplace_back(this, std::move(keep));
}

UnsentChoice::~UnsentChoice() {
    std::erase_if(keepers(), [this](const auto& keeper) { return keeper.first == this; });
}

UnsentChoice UnsentChoice::ofHeroes(std::span<int> ids) {
    return follow(ids, &FormerIds::heroes);
}

UnsentChoice UnsentChoice::ofPieces(std::span<int> ids) {
    return follow(ids, &FormerIds::pieces);
}

UnsentChoice::PutBack UnsentChoice::keepAll() {
    std::vector<PutBack> kept;
    for (const auto& [owner, keep] : keepers())
        if (PutBack putBack = keep()) kept.push_back(std::move(putBack));
    return [kept = std::move(kept)](const FormerIds& former) {
        for (const PutBack& putBack : kept) putBack(former);
    };
}

}  // namespace Orvanta
