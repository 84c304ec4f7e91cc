/*
 * Hangs an animated mark on a host under a name, which is how showHintMark finds it again to
 * remove it or to avoid a second one.
 */
#include "core/widgets/HintMark.h"

#include "core/layout/NodeHelpers.h"
#include "engine/armature/Armature.h"

namespace Orvanta {

Node* addHintMark(Node& host, const std::string& name, const Vec2& position) {
    Armature* mark = loadArmature("UI/Common/Tishi.csb", "Tishi");
    if (!mark) return nullptr;
    mark->getAnimation()->playWithIndex(0, -1, 1);
    mark->setPosition(position);
    host.addChild(mark, 0, name);
    mark->setAllGlobalZOrder(host.getGlobalZOrder());
    return mark;
}

// Hiding removes the mark, so the next showing loads a new one. A mark that is already there keeps
// its old position, and the answer is null then, as it is after hiding.
Node* showHintMark(Node& host, const std::string& name, const Vec2& position, bool isShown) {
    if (!isShown) host.removeChildByName(name);
    return isShown && !host.getChildByName(name) ? addHintMark(host, name, position) : nullptr;
}

}  // namespace Orvanta
