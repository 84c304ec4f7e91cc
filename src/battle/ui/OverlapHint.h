#pragma once

#include "core/base/Singleton.h"
#include "engine/scene/Node.h"

namespace Orvanta {

// What shows above every scene: gains, bubbles and passing texts.
class OverlapHint : public Node, public Singleton<OverlapHint> {
public:
    // What the player gets, under a caption, so many times. The second for "item:count".
    void showGetRewards(const std::string& caption, const std::string& reward, int times);
    void showGetFormatRewards(const std::string& caption, const std::string& reward, int times);
    void _showRaiseBattlePoint(int from, int to);
    void showBubbleText(const std::string& text);
    void showGetText(const std::string& text, int kind);
};

}  // namespace Orvanta
