#pragma once

#include "core/Singleton.h"
#include "engine/scene/Node.h"

namespace Orvanta {

// What shows above every scene: gains, bubbles and passing texts.
class OverlapHint : public Node, public Singleton<OverlapHint> {
public:
    void _showRaiseBattlePoint(int from, int to);
};

}  // namespace Orvanta
