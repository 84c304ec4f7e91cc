#pragma once

#include "core/base/Singleton.h"
#include "modes/pvp/IMultiPlayerMatchDelegate.h"

namespace Orvanta {

class MultiPlayObject;

namespace Protocols {
struct PlayerInfo;
}

// The session of a live match.
class MultiPlayDelegate : public Singleton<MultiPlayDelegate>, public IMultiPlayerMatchDelegate {
public:
    enum class Result : int { Won = 0, Lost = 1, TimeUp = 3 };

    void ON_UI_PvpEntryClick();

    // Both null until the other player has joined.
    MultiPlayObject* getOtherSidePlayer() const;
    const Protocols::PlayerInfo* getOtherSidePlayerInfo() const;
    // Against this opponent.
    int getWinCount() const;
    int getLoseCount() const;
    void update(float dt);
    void ON_UI_PvpStageFinishLoading();
    void ON_UI_FinishGame(Result result);
};

}  // namespace Orvanta
