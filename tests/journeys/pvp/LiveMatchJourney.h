#pragma once

#include "app/loading/LoadingUI.h"
#include "battle/world/scene/GameFrame.h"
#include "engine/render/Sprite.h"
#include "journeys/support/Town.h"
#include "modes/pvp/live/MultiPlayDelegate.h"
#include "modes/pvp/live/MultiPlayObject.h"
#include "modes/pvp/live/PvpPreUI.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {

// A player of a live match.
class LiveMatchJourney : public Journey {
public:
    using State = MultiPlayDelegate::State;

    static MultiPlayDelegate& match() { return *MultiPlayDelegate::getInstance(); }
    static EntityObject& hero() { return *GameFrame::currentPlayer(); }
    static EntityObject& rival() { return *match().getOtherSidePlayer(); }

    void waitForPreFight() { waitForWindow<PvpPreUI>(); }

    // Until the banner has gone.
    void waitForFight() {
        waitUntil(
            [this] {
                return match().getState() == State::Fighting && !LoadingUI::getInstance()->getParent() &&
                       !GameFrame::s_pCurFrame->getIsLogicPaused() && isShown("AttackBtn");
            },
            30);
    }

    // `side` is "l" or "r".
    bool showsHead(const std::string& side, const std::string& characterId) {
        return find<ItemBoxWithText>(side + "_headIcon").getIcon()->getTexture() ==
               Sprite::create("UI/avatar/" + characterId + ".png")->getTexture();
    }
    bool showsReady(const std::string& side) {
        return find<Sprite>(side + "_readyImg").getTexture() ==
               Sprite::create("UI/PvpLayer/Zhunbe2.png")->getTexture();
    }

    // With nothing but this message open, which is then answered.
    void expectTownWith(const std::string& message) {
        waitForTown();
        waitFor(textWith(message));
        wait(0.5f);
        EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
        tap("OK");
        waitUntil([] { return !topWindow() && match().getState() == State::Idle; });
    }
};

}  // namespace Orvanta
