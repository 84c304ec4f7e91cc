#pragma once

#include <string>

namespace engine {
class ImageView;
}

namespace Orvanta {

class LoadingBarWithAction;

// A bar whose losses stay visible for a while, in red.
class ProgressActionStrip : public Node {
public:
    // The tip marks a rise at the bar's end; empty: none.
    static ProgressActionStrip* create(const std::string& backFile, const std::string& frontFile,
                                       const std::string& tipFile);
    using Node::init;
    bool init(const std::string& backFile, const std::string& frontFile, const std::string& tipFile);

    // The bars run from the right.
    void setFlipx(bool flipped);
    void setPercentBoth(float percent);
    void setPercentWithAction(float percent, float duration);

private:
    void placeTip(bool visible);

    LoadingBarWithAction* m_backBar = nullptr;
    LoadingBarWithAction* m_frontBar = nullptr;
    ImageView* m_tipImage = nullptr;
    float m_percent = 0;
};

}  // namespace Orvanta
