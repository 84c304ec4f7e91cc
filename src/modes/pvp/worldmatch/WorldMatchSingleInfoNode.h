#pragma once

#include "core/layout/ChildBinder.h"
#include "modes/pvp/worldmatch/WorldMatchUserInfoNode.h"

namespace Orvanta {

// The place of a player in the bracket, or among those to bet on.
class WorldMatchSingleInfoNode : public Widget, public OVUIProtocol {
public:
    static WorldMatchSingleInfoNode* create() { return createObject<WorldMatchSingleInfoNode>(); }

    void initByData(const SinglePlayerInfo& player) {
        if (auto* user = ChildBinder(this).g<WorldMatchUserInfoNode*>("userInfoNode"))
            user->initByData(player);
    }
};

}  // namespace Orvanta
