#pragma once

#include "engine/scene/Node.h"

namespace engine {

// A node of window size that the director runs.
class Scene : public Node {
public:
    static Scene* create() { return createObject<Scene>(); }
    Scene();
};

}  // namespace engine
