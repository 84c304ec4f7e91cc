#pragma once

#include "engine/scene/Layer.h"

namespace engine {
class Armature;
class Scene;
}  // namespace engine

namespace Orvanta {

// For trying out the scrolls of the chapters' titles: a tap opens or closes one, and its neighbours make
// room.
class TestScene : public Layer {
public:
    static Scene* createScene();
    static TestScene* create() { return createObject<TestScene>(); }
    bool init() override;

    void openChapArm(Armature& scroll);
    void closeChapArm(Armature& scroll);
    static void changeChapArmLabelBone(Armature& scroll, int chapterNumber);

private:
    void listenTo(Armature& scroll);
    void toggle(Armature& scroll);
    void moveNeighbours(const Armature& scroll, float distance);

    std::vector<Armature*> m_scrolls;
};

}  // namespace Orvanta
