/*
 * Runs a hub world whose gates are locked or open by the player's level. Derived scenes describe a
 * gate, and addGate finds its object in the map, marks it if locked and lays a touch area over it
 * that calls either enter or refuse. The scene also makes itself the current guide helper and
 * borrows the shared top bar on entering.
 */
#include "modes/pve/raid/RaidHubScene.h"

#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameUIWorld.h"
#include "battle/world/model/scenery/EnvObject.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "record/GameRecord.h"
#include "town/hub/BuildingTouch.h"
#include "town/topbar/TopFrameNode.h"

namespace Orvanta {

namespace {

void addLockSign(EnvObject& gate, int level, float scale) {
    Sprite* plate = createSprite("UI/Common/Fg_Ing2.png");
    plate->setOpacity(200);
    Label* label = createOutlinedLabel(localized("id_raid_level_req_%d", level), 22);
    label->setTextColor({255, 0, 0, 255});

    Node* sign = Node::create();
    sign->addChild(plate);
    sign->addChild(label);
    sign->setPosition(0, gate.getCustomTouchBox().size.height - 50);
    sign->setScale(scale);
    gate.addChild(sign);
    // Comes after both children are added, so that plate and text are drawn at the gate's own
    // depth.
    sign->setAllGlobalZOrder(gate.getGlobalZOrder());
}

}  // namespace

bool RaidHubScene::init() {
    if (!UIWorldScene::init()) return false;
    takeOverGuide();
    attachGuideLayer(this);
    Button* button = addCloseButton("hubCloseBtn", [this] {
        finishGuideStep();
        enterUIWorldScene(false);
    });
    registerNodeToGuideMap(button, "guide_teamClose", "teamClose");
    return true;
}

// The scene before has let go of the bar by now; the town takes it back in the same way.
void RaidHubScene::onEnter() {
    UIWorldScene::onEnter();
    // A delay of 0 still waits for the next update. The bar is a shared node and can have one
    // parent, so it is taken from its old one before it is added here.
    scheduleOnce(
        [this](float) {
            TopFrameNode* bar = TopFrameNode::getInstance();
            bar->removeFromParent();
            bar->setPosition(phoneSize.width / 2 - 10, phoneSize.height - 90);
            addChild(bar);
        },
        0, "topBar");
}

Node* RaidHubScene::addGate(const Gate& gate) {
    EnvObject* object = getWorld()->getEnvObjectByName(gate.name + "Btn");
    if (!object) return nullptr;
    // With level 20 asked, 19 is locked and 20 is open. The result is fixed here, so a later rise
    // needs the gate to be built again.
    const bool isLocked = !gate.level || GameRecord::getUserLevel() < *gate.level;
    if (isLocked) {
        if (EnvObject* title = getWorld()->getEnvObjectByName(gate.name + "Title"))
            title->changeSrc("texture/static/zhucheng/Enter_Unlock.png");
        // A gate without a level has no number to show, and gets the locked title alone.
        if (gate.level) addLockSign(*object, *gate.level, gate.lockScale);
    }

    Widget* door = addTouchArea(*object, gate.name + "Door");
    // The answer is chosen and copied now, so the listener does not depend on the Gate passed in.
    // It must not be empty, as calling an empty std::function throws.
    door->addTouchEventListener([this, door, isLocked, answer = isLocked ? gate.refuse : gate.enter](
                                    Ref*, Widget::TouchEventType type) {
        if (!followBuildingTouch(*door, type) || !isWorldInputEnabled()) return;
        if (isLocked) audio_utils::playUISound("wu_fail");
        answer();
        // A refused touch completes the guide's step as well.
        finishGuideStep();
    });
    return door;
}

void RaidHubScene::takeOverGuide() {
    DramaManager::getGlobalDramaManager()->m_curGuideHelper = this;
}

}  // namespace Orvanta
