#pragma once

namespace Orvanta {

// The scene of the characters' stories.
class RoleHistoryMainScene {
public:
    static void jumpToThisScene();
    static void jumpToThisSceneAndShowStagePrefight(int character, int stage);
};

}  // namespace Orvanta
