#include "server/pending/WaitingGuesses.h"

#include "record/GuessedIds.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/Reply.h"

namespace Orvanta {
namespace {

constexpr char kHeroes[] = "guessedHeroes";
constexpr char kPieces[] = "guessedPieces";
constexpr char kAids[] = "guessedAids";
constexpr char kFollowers[] = "guessedFollowers";

// With the others of their kind, from which the record tells them.
std::map<int, std::string> onlyGuessed(std::map<int, std::string> kinds) {
    std::set<std::string> guessed;
    for (const auto& [id, kind] : kinds)
        if (GuessedIds::getInstance()->contains(id)) guessed.insert(kind);
    std::erase_if(kinds, [&](const auto& owned) { return !guessed.contains(owned.second); });
    return kinds;
}

void write(RequestBody& file, const FormerIds& ids) {
    file.addUnlessEmpty(kHeroes, ids.heroes.kinds());
    file.addUnlessEmpty(kPieces, ids.pieces.kinds());
    file.addUnlessEmpty(kAids, ids.aids.kinds());
    file.addUnlessEmpty(kFollowers, ids.followers.kinds());
}

}  // namespace

FormerIds WaitingGuesses::take() {
    const auto left = std::exchange(m_left, std::nullopt);
    return left ? *left : FormerIds();
}

void WaitingGuesses::load(const ReplyObject& file) {
    const auto read = [&](const char* key) { return file.get<std::map<int, std::string>>(key); };
    m_left = FormerIds{.heroes = {&GameRecord::m_characterDataMap, read(kHeroes)},
                       .pieces = {&GameRecord::m_equipDataMap, read(kPieces)},
                       .aids = {&GameRecord::m_aidEntDataMap, read(kAids)},
                       .followers = {&GameRecord::m_policyEntDataMap, read(kFollowers)}};
}

void WaitingGuesses::save(RequestBody& file) const {
    if (m_left) return write(file, *m_left);
    if (GuessedIds::getInstance()->isEmpty()) return;
    FormerIds ids;
    ids.heroes = {&GameRecord::m_characterDataMap, onlyGuessed(ids.heroes.kinds())};
    ids.pieces = {&GameRecord::m_equipDataMap, onlyGuessed(ids.pieces.kinds())};
    ids.aids = {&GameRecord::m_aidEntDataMap, onlyGuessed(ids.aids.kinds())};
    ids.followers = {&GameRecord::m_policyEntDataMap, onlyGuessed(ids.followers.kinds())};
    write(file, ids);
}

}  // namespace Orvanta
