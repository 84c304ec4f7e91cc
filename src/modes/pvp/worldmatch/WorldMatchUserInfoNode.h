#pragma once

#include <string>

#include "core/layout/OVUIProtocol.h"
#include "engine/ui/Widget.h"

namespace Orvanta {

struct SinglePlayerInfo;

// A question mark for an index that has no picture.
std::string getWorldMatchHead(int iconIndex);

// A player of the world match: head, name and power.
class WorldMatchUserInfoNode : public Widget, public OVUIProtocol {
public:
    static WorldMatchUserInfoNode* create() { return createObject<WorldMatchUserInfoNode>(); }

    void initByData(const SinglePlayerInfo& player);
};

}  // namespace Orvanta
