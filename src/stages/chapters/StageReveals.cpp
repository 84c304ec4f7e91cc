/*
 * Plays the opening of a stage on the chapter map, either from grey with a lock or out of hidden
 * parts with clouds. Both ways light up the path dots first, then reveal the stage and end in
 * finish, which opens the spot and calls the caller back. The steps run later, as actions and
 * animation callbacks that hold the spot by reference, so the StageSpot has to outlive them.
 */
#include "stages/chapters/StageReveals.h"

#include "battle/world/drama/DramaManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/CallLater.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "stages/chapters/StageSpot.h"

namespace Orvanta {

namespace {

using namespace actions;
using Step = std::function<void()>;

// Each dot is followed by its pause, so three dots at 0.5 s bring arrive after 1.5 s. Without dots
// it is the sequence's only step.
void walkPath(StageSpot& spot, float pause, void (*reach)(Node* dot), const Step& arrive) {
    std::vector<Action*> steps;
    for (Node* dot : spot.findPathDots()) {
        steps.push_back(call([=] {
            reach(dot);
            audio_utils::playUISound("wayDot");
        }));
        steps.push_back(delay(pause));
    }
    steps.push_back(call(arrive));
    spot.getNode().runAction(sequence(steps));
}

void finish(StageSpot& spot, const Step& done) {
    spot.open();
    spot.showNewHint();
    // The caller goes on first; the drama hears of the unlock after that.
    if (done) done();
    DramaManager::getGlobalDramaManager()->onUserEvent("stageIconUnlock");
}

void openLock(StageSpot& spot, Armature& lock, const Step& done) {
    audio_utils::playUISound("unlockNextNode");
    // The colour returns at the animation's own "unlock" event, while finish waits for the end of
    // "open".
    lock.getAnimation()->setFrameHandler([&spot](Armature*, const std::string& event) {
        if (event == "unlock") setNodeGray(&spot.getNode(), false);
    });
    playToEnd(lock, "open", [&spot, done] { finish(spot, done); });
}

void growButton(Button& button) {
    // The button returns to the scale it came with: from 0.8 it starts at 0.568 and grows back to
    // 0.8.
    const Vec2 scale(button.getScaleX(), button.getScaleY());
    button.setOpacity(0);
    button.setScale(scale.x * 0.71f, scale.y * 0.71f);
    button.runAction(spawn({scaleTo(0.3f, scale.x, scale.y), fadeIn(0.3f)}));
}

void popUpPlate(Node& plate) {
    const auto begin = [&plate] {
        plate.setVisible(true);
        plate.setScale(0.243f);
        plate.setOpacity(0);
    };
    // The steps last 0.8 s in all: a wait of 0.2, the growth of 0.2 and four bounces of 0.1.
    plate.runAction(
        sequence({delay(0.2f), call(begin), spawn({scaleTo(0.2f, 1.55f), fadeIn(0.2f)}),
                  scaleTo(0.1f, 1, 1.1f), scaleTo(0.1f, 1), scaleTo(0.1f, 1.1f, 1), scaleTo(0.1f, 1)}));
}

void stampTitle(StageSpot& spot) {
    Label* title = spot.addTitle();
    const float scale = title->getScale();
    title->setScale(scale * 4.08f);
    title->setOpacity(153);
    title->runAction(spawn({scaleTo(0.3f, scale), fadeIn(0.3f)}));
}

void blowCloud(StageSpot& spot, const Vec2& position, float direction, const Step& gone) {
    Armature* cloud = createMapEffect("Eff_Comon_disapearclound_UI_tuitu");
    // Without the effect the next step is called at once, or the unlock would never finish.
    if (!cloud) return gone ? gone() : void();
    cloud->setPosition(position);
    cloud->setScaleX(direction);
    spot.getNode().addChild(cloud, -1);
    playOnceAndRemove(*cloud, {}, gone);
}

void blowClouds(StageSpot& spot, const Step& done) {
    const Rect plate = spot.findPart("_bg")->getBoundingBox();
    blowCloud(spot, {plate.getMinX(), plate.getMinY()}, 1, nullptr);
    // Just one of the two clouds carries the ending, so finish runs once.
    blowCloud(spot, {plate.getMaxX(), plate.getMinY()}, -1, [&spot, done] {
        audio_utils::playUISound("unlockNextNode");
        finish(spot, done);
    });
}

}  // namespace

void playGrayUnlock(StageSpot& spot, const Step& done) {
    spot.getNode().setVisible(true);
    spot.setPartsVisible(true);
    spot.getButton()->setTouchEnabled(false);
    // Held through the walk, since the lock may be taken off the map meanwhile; arrive then finds
    // no parent and goes straight to finish.
    const RefPtr<Armature> lock = spot.lock();
    audio_utils::playUISound("unlockFunc_phase2");
    const auto arrive = [&spot, lock, done] {
        spot.showTreasureHint();
        lock && lock->getParent() ? openLock(spot, *lock, done) : finish(spot, done);
    };
    walkPath(
        spot, 0.5f, [](Node* dot) { setNodeGray(dot, false); }, arrive);
}

void playCloudUnlock(StageSpot& spot, const Step& done) {
    spot.getNode().setVisible(true);
    spot.setPartsVisible(false);
    growButton(*spot.getButton());
    audio_utils::playUISound("unlockNextNode");
    const auto arrive = [&spot, done] {
        Node& plate = *spot.findPart("_bg");
        spot.setPartsVisible(true);
        spot.showTreasureHint();
        // Hidden again after the other parts are shown, until popUpPlate brings it in after its
        // first 0.2 s.
        plate.setVisible(false);
        popUpPlate(plate);
        // The title lands during the plate's last bounce, and the clouds start as the plate comes
        // to rest at 0.8 s.
        runAfter(spot.getNode(), 0.7f, [&spot] { stampTitle(spot); });
        runAfter(spot.getNode(), 0.8f, [&spot, done] { blowClouds(spot, done); });
    };
    walkPath(
        spot, 0.3f, [](Node* dot) { dot->setVisible(true); }, arrive);
}

}  // namespace Orvanta
