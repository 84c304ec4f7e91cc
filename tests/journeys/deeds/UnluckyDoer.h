#pragma once

#include "core/windows/AlertViewUI.h"
#include "journeys/deeds/Doer.h"
#include "testing/server/GameServer.h"

namespace Orvanta {

// Whose server fails, and who answers the alerts that tell of it.
class UnluckyDoer : public Doer {
protected:
    void SetUp() override {
        Doer::SetUp();
        prepareServer();
    }
    // It is another one for each run of the game.
    void prepareServer() {
        server().setSilence(4);
        server().setPlain(true);
    }

    void turnHome() {
        findHome([this] { return answerAlert(); });
    }
    virtual bool wantsToGiveUp() { return true; }

private:
    bool answerAlert() {
        if (!topWindow<AlertViewUI>()) return false;
        const bool givesUp = isShown("Give up") && wantsToGiveUp();
        attempt([&] { tap(givesUp ? "Give up" : isShown("Confirm") ? "Confirm" : "OK"); });
        return true;
    }
};

}  // namespace Orvanta
