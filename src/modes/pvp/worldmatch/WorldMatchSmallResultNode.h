/*
 * Writes a ready-made score text into the "scoreLabel" of its layout; WorldMatchBracket chooses
 * that text and when a small result shows.
 */
#pragma once

#include <string>

#include "core/layout/ChildBinder.h"
#include "engine/ui/Widget.h"

namespace Orvanta {

// The score of a match.
class WorldMatchSmallResultNode : public Widget, public OVUIProtocol {
public:
    static WorldMatchSmallResultNode* create() { return createObject<WorldMatchSmallResultNode>(); }

    void initByData(const std::string& score) { bindChildren(this, {showText("scoreLabel", score)}); }
};

}  // namespace Orvanta
