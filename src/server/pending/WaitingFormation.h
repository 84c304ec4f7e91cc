#pragma once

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
    const KeptFormation& getLast() const { return m_body.empty() ? *KeptFormation::getInstance() : m_sent; }
    // The present one goes out.
    void keep();
    // The server has it, or refuses it.
    void forget();
    // Whether it has to go again; from now on it is on its way.
    bool takeTurn();
    void noteLate() { m_isLate = true; }
    // The game has just taken this record. What another phone has chosen since holds.
    void takeRecord(const FormerIds& former);

    // The player's file.
    void load(const ReplyObject& file);
    void save(RequestBody& file) const;

private:
    bool showAgain(const FormerIds& former) const;

    // As it is sent; empty when none waits.
    std::string m_body;
    KeptFormation m_sent;
    // What the server may have as long as it hasn't heard of this one.
    std::vector<KeptFormation> m_former;
    bool m_isLate = false;
};

}  // namespace Orvanta
