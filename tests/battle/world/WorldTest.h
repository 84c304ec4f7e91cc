#pragma once

#include <gmock/gmock.h>

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "support/EngineTest.h"

namespace Orvanta {

// A world on stage, without a battle around it. It has the package's tables and pictures, and the maps and
// scripts that the test writes.
class WorldTest : public EngineTest {
protected:
    static constexpr const char* kFlatRoad =
        R"(<road><info posX="0" posY="100"/><info posX="4001" posY="100"/></road>)";

    void SetUp() override;
    void TearDown() override;

    static void put(const std::string& name, const std::string& content);
    // The elements of its map file and of its logic file.
    void build(const std::string& map = kFlatRoad, const std::string& logic = "");
    void show(GameWorld* shown);
    EntityObject& addPlayer(float x);
    // A bandit without a mind of its own.
    static AddEntityParam enemyAt(const std::string& name, float x);
    EntityObject& add(const AddEntityParam& param) { return *world->addEntityByEntityParam(param); }

    GameWorldRender& render() const { return *world->getRender(); }
    static float screenXOf(const Node& node) {
        return node.getParent()->convertToWorldSpace(node.getPosition()).x;
    }
    // What a script has set with `setGlobalVar`.
    static int scriptVar(const std::string& name);
    static int countPlays(const std::string& sound);

    RefPtr<GameWorld> world;
    Node* worldLayer = nullptr;
};

}  // namespace Orvanta
