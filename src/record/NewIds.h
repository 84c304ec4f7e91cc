#pragma once

#include <map>
#include <string>

#include "record/GuessedIds.h"

namespace Orvanta {

// How the server's record numbers what the game had numbered by itself: made before the record comes, asked
// afterwards.
class NewIds {
public:
    // The former id of each with the present one, where these differ; -1 for what isn't there.
    using Changes = std::map<int, int>;

    NewIds();
    Changes ofHeroes() const;
    Changes ofPieces() const;
    bool isAny() const { return !ofHeroes().empty() || !ofPieces().empty(); }

private:
    using Kinds = std::map<int, std::string>;

    Changes find(const Kinds& former, const Kinds& present) const;

    GuessedIds m_guessed;
    Kinds m_heroes;
    Kinds m_pieces;
};

}  // namespace Orvanta
