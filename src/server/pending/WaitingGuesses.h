#pragma once

#include <optional>

#include "core/base/Singleton.h"
#include "record/FormerIds.h"

namespace Orvanta {

class ReplyObject;
class RequestBody;

// Knows whom the game's own ids in all that waits mean, also over a killed game: the server may have given
// others.
class WaitingGuesses : public Singleton<WaitingGuesses> {
public:
    // For a record that is about to come.
    FormerIds take();

    // The player's file.
    void load(const ReplyObject& file);
    void save(RequestBody& file) const;

private:
    // Of an earlier run, until the login has brought a record.
    std::optional<FormerIds> m_left;
};

}  // namespace Orvanta
