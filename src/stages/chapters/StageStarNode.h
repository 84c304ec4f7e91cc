#pragma once

#include <string>

namespace Orvanta {

// The letter that grades a pass with so many stars; empty for no pass.
std::string getLevelByInt(int passLevel);

// The stars of a stage, side by side.
class StageStarNode : public Node {
public:
    enum class Look { still, dropping };

    // Null for no star.
    static StageStarNode* create(int count, Look look) { return createObject<StageStarNode>(count, look); }
    using Node::init;
    bool init(int count, Look look);
};

}  // namespace Orvanta
