#pragma once

#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/armature/Bone.h"
#include "engine/armature/Skin.h"
#include "support/EngineTest.h"

// A small figure to play with: "MAINBone" carries "BODY", which has two displays and carries "HAND".
class ArmatureTest : public EngineTest {
protected:
    using Type = engine::MovementEventType;

    void SetUp() override;

    // Writes an armature file of this content and loads it.
    static void load(const std::string& file, const std::string& content);
    // On stage.
    engine::Armature* addFigure();
    // Every event that the armature reports goes into `events`.
    void listen(engine::Armature& figure);

    std::vector<std::string> events;
};
