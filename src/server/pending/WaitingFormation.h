#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/base/Singleton.h"
#include "record/KeptFormation.h"

namespace Orvanta {

struct FormerIds;
class ReplyObject;
class RequestBody;

// Owns the formation that was sent until the server is known to have it, also over a killed game.
class WaitingFormation : public Singleton<WaitingFormation> {
public:
    // The game's own.
    static KeptFormation present();

    // What the server was told last.
    const KeptFormation& getLast() const { return m_sent ? *m_sent : *KeptFormation::getInstance(); }
    // The present one goes out.
    void keep();
    void noteTaken(const KeptFormation& sent);
    void noteRefused(const KeptFormation& sent);
    // The way into a battle has told the server a team and its aids.
    void noteEntry(const std::string& request);
    // Nobody knows whether the server has it.
    void noteLate(const KeptFormation& sent);
    // Whether it has to go again; from now on it is on its way.
    bool takeTurn();
    // A login has brought this record. What another phone has put up since holds.
    void takeRecord(const FormerIds& former);
    // In play what the player has put up holds, sent or not.
    void putBack(const KeptFormation& formation, const FormerIds& former);

    // The player's file.
    void load(const ReplyObject& file);
    void save(RequestBody& file) const;

private:
    void keepFormer(const KeptFormation& former);
    void forget();

    // Nothing when none waits.
    std::optional<KeptFormation> m_sent;
    // What the server may have as long as it hasn't heard of this one.
    std::vector<KeptFormation> m_former;
    bool m_isLate = false;
};

}  // namespace Orvanta
