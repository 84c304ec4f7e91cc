#pragma once

#include <functional>
#include <span>
#include <tuple>

namespace Orvanta {

struct FormerIds;

// What the player has chosen, and the servers hear of when he uses it. A record that comes in play knows only
// what was before, and leaves it as it is. One constant in the source file of whoever holds the choice:
//     const UnsentChoice kChapter(&StageRecordManager::m_curSectionIdx);
// or, where the new record may not allow all of it, how it is put back:
//     const UnsentChoice kClimbers([] {
//         return [ids = listClimbers()](const FormerIds& former) { ... };
//     });
// Whoever holds ids of heroes or pieces has one beside them, so that they go on meaning the same:
//     int m_heroId = -1;
//     const UnsentChoice m_hero = UnsentChoice::ofHeroes({&m_heroId, 1});
class UnsentChoice {
public:
    using PutBack = std::function<void(const FormerIds& former)>;
    // Called before the record is written; what it returns afterwards, unless that is null. They run in no
    // set order.
    explicit UnsentChoice(std::function<PutBack()> keep);
    ~UnsentChoice();
    UnsentChoice(const UnsentChoice&) = delete;
    UnsentChoice& operator=(const UnsentChoice&) = delete;

    static UnsentChoice ofHeroes(std::span<int> ids);
    static UnsentChoice ofPieces(std::span<int> ids);

    template <class Owner, class... Values>
    explicit UnsentChoice(Values Owner::*... members)
        : UnsentChoice([=] {
              return [=, values = std::tuple(Owner::getInstance()->*members...)](const FormerIds&) {
                  std::tie(Owner::getInstance()->*members...) = values;
              };
          }) {}

    // Of all of them.
    static PutBack keepAll();
};

}  // namespace Orvanta
