/*
 * A trial scene with five chapter scrolls from the stage map's layout. The first is enabled,
 * labelled and listens for taps, while the others are disabled and serve as neighbours. A tap goes
 * through toggle(), which closes what is open and may then open the tapped scroll, and both steps
 * push the neighbours by the same distance in opposite directions.
 */
#include "stages/dev/TestScene.h"

#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/armature/Bone.h"
#include "engine/armature/Skin.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/Touch.h"
#include "engine/events/TouchListener.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/scene/Scene.h"
#include "stages/chapters/ChapterScroll.h"

namespace Orvanta {

namespace {

constexpr int kScrolls = 5;
constexpr float kRoomForTitle = 160;

}  // namespace

Scene* TestScene::createScene() {
    return sceneOf(create());
}

bool TestScene::init() {
    Node* root = layout_loader::load("UI/StageChoose/stageChooseUI.csb");
    if (!root) return false;
    addChild(root, 10);
    for (int i = 0; i < kScrolls; ++i) {
        auto* scroll = ChildBinder(root).g<Armature*>("ChapterTitleNode/c" + std::to_string(i + 1));
        // The tag is the position in the row; moveNeighbours() compares tags to tell left from
        // right.
        scroll->setTag(i);
        scroll->setVisible(true);
        changeChapArmToDisable(*scroll, i > 0);
        m_scrolls.push_back(scroll);
    }
    changeChapArmLabelBone(*m_scrolls.front(), 1);
    listenTo(*m_scrolls.front());
    return true;
}

void TestScene::openChapArm(Armature& scroll) {
    unrollChapArm(scroll);
    moveNeighbours(scroll, kRoomForTitle);
}

void TestScene::closeChapArm(Armature& scroll) {
    rollUpChapArm(scroll);
    // The negative distance undoes the shift made on opening, so every opening needs exactly one
    // closing.
    moveNeighbours(scroll, -kRoomForTitle);
}

void TestScene::changeChapArmLabelBone(Armature& scroll, int chapterNumber) {
    Bone* bone = scroll.getBone("Section1Bone");
    Skin* label = Skin::create("section" + std::to_string(chapterNumber) + ".png");
    // If the bone or the picture is missing, the scroll keeps the label it has.
    if (!bone || !label) return;
    bone->addDisplay(label, 0);
    bone->changeDisplayByIndex(0, true);
}

void TestScene::listenTo(Armature& scroll) {
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [&scroll](Touch* touch, Event*) {
        const Size size = scroll.getBoundingBox().size;
        // Node space has its origin in the scroll's middle here, so half the size is added. For a
        // 100 by 60 scroll, a touch at (-60, 0) becomes (-10, 30) and misses.
        const Vec2 point = scroll.convertTouchToNodeSpace(touch) + Vec2(size.width, size.height) / 2;
        return Rect({0, 0}, size).containsPoint(point);
    };
    listener->onTouchEnded = [this, &scroll](Touch*, Event*) { toggle(scroll); };
    events().addListener(listener, &scroll);
}

void TestScene::toggle(Armature& scroll) {
    const ChapterScrollStatus status = getChapArmStatus(scroll);
    // Taps during rolling or unrolling are dropped, since a second shift would start from an
    // unfinished state.
    if (status != ChapterScrollStatus::Closed && status != ChapterScrollStatus::Open) return;
    for (Armature* other : m_scrolls)
        if (getChapArmStatus(*other) == ChapterScrollStatus::Open) closeChapArm(*other);
    // The status was read before the loop, so a scroll that was open and has just been closed
    // isn't opened again.
    if (status == ChapterScrollStatus::Closed) openChapArm(scroll);
}

void TestScene::moveNeighbours(const Armature& scroll, float distance) {
    for (Armature* other : m_scrolls) {
        if (other != &scroll)
            other->runAction(
                actions::moveBy(0.2f, {other->getTag() < scroll.getTag() ? -distance : distance, 0}));
    }
}

}  // namespace Orvanta
