#include "town/navigation/UnlockAnnouncer.h"

#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameUIWorld.h"
#include "battle/world/model/scenery/EnvObject.h"
#include "battle/world/render/GameWorldRender.h"
#include "core/audio/audio_utils.h"
#include "core/base/Logging.h"
#include "core/base/atMostOnce.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "core/windows/ModuleUI.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/armature/Bone.h"
#include "engine/render/Sprite.h"
#include "town/hub/UIWorldScene.h"
#include "town/navigation/TownFunctions.h"

namespace Orvanta {
namespace {

constexpr char kPadlockName[] = "lockSpr";
constexpr float kFlightSeconds = 0.367f;
constexpr float kShownFlightSeconds = 0.35f;

Node* createIconHolder(FuncUIType type) {
    constexpr float kTitleDrop = 45;
    Node* holder = Node::create();
    if (Sprite* icon = Sprite::create(getFuncIconFile(type))) holder->addChild(icon);
    if (Sprite* title = createFuncTitleSprite(type)) {
        title->setPositionY(-kTitleDrop);
        holder->addChild(title);
    }
    return holder;
}

Vec2 getScreenPosition(const Node& node) {
    return node.getParent()->convertToWorldSpace(node.getPosition());
}

void scrollTo(const Node& house, GameUIWorld& world) {
    const float last = phoneSize.width - static_cast<float>(world.getWorldMaxLogicPos());
    world.getRender()->setPositionX(
        std::min(std::max(phoneSize.width / 2 - house.getPositionX(), last), 0.0f));
}

}  // namespace

void UnlockAnnouncer::announceButton(FuncUIType type) {
    if (std::exchange(m_isPlaying, true)) return m_waiting.push_back(type);
    LogDebug("_doUpUnlockIconShow", ("_doUpUnlockIconShow:" + getFuncIconFile(type)).c_str());
    showBanner(1701);
    Node* button = getTownFunction(type).findButton(m_root);
    const auto reveal = atMostOnce([this, button] {
        if (button) revealButton(*button);
    });
    const auto finish = [this, reveal] {
        reveal();
        m_isPlaying = false;
        announceNext();
    };
    Armature* icon = showIcon(*createIconHolder(type), finish);
    if (!icon) return finish();
    icon->getAnimation()->setFrameHandler([this, button, reveal](Armature* flying, const std::string& event) {
        if (event == "unlock") reveal();
        if (event != "move") return;
        flying->runAction(actions::moveTo(
            kFlightSeconds, button ? m_town.convertToNodeSpace(getScreenPosition(*button)) : Vec2()));
        flying->runAction(actions::sequence({actions::delay(kShownFlightSeconds), actions::hide()}));
        audio_utils::playUISound("unlockFunc_phase2");
    });
}

void UnlockAnnouncer::announceBuilding(FuncUIType type) {
    Node* house = m_town.getWorld() ? getTownFunction(type).findHouse(*m_town.getWorld()) : nullptr;
    if (!house) return;
    LogDebug("_doDownUnlockIconShow", "_doDownUnlockIconShow");
    m_isPlaying = true;
    showBanner(1001);
    scrollTo(*house, *m_town.getWorld());
    Node* holder = createIconHolder(type);
    const auto open = atMostOnce([this, type, house, holder = RefPtr(holder)] {
        showRing(type, *house);
        holder->setCascadeOpacityEnabled(true);
        holder->runAction(actions::fadeOut(0.1f));
        house->runAction(actions::sequence({actions::scaleTo(0.2f, 1.2f), actions::scaleTo(0.2f, 1)}));
    });
    const auto finish = [this, open] {
        open();
        announceNext();
    };
    Armature* icon = showIcon(*holder, finish);
    if (!icon) return finish();
    icon->getAnimation()->setFrameHandler([open](Armature*, const std::string& event) {
        if (event == "move") audio_utils::playUISound("unlockFunc_phase2");
        if (event == "unlock") open();
    });
}

void UnlockAnnouncer::announceNext() {
    if (m_waiting.empty()) return DramaManager::getGlobalDramaManager()->onUserEvent("waitAnimEnd");
    const FuncUIType next = m_waiting.front();
    m_waiting.pop_front();
    announceButton(next);
}

void UnlockAnnouncer::showBanner(float globalZOrder) {
    constexpr float kHeight = 150;
    audio_utils::playUISound("unlockFunc_phase1");
    Armature* banner = loadArmature("UI/Common/Spfunction.ExportJson", "Spfunction");
    if (!banner) return;
    banner->setPosition(phoneSize.width / 2, kHeight);
    m_town.addChild(banner);
    playOnceAndRemove(*banner, "XinGN");
    banner->setAllGlobalZOrder(globalZOrder);
}

Armature* UnlockAnnouncer::showIcon(Node& holder, const std::function<void()>& ended) {
    Armature* icon = createUnlockIcon(holder);
    if (!icon) return nullptr;
    // Above the top bar, which comes later.
    m_town.addChild(icon, 1);
    playOnceAndRemove(*icon, "JiesuoGN", ended);
    icon->setAllGlobalZOrder(kWindowZOrder);
    return icon;
}

Armature* UnlockAnnouncer::createUnlockIcon(Node& picture) {
    Armature* icon = loadArmature("UI/StageChoose/Mapbox.ExportJson", "Mapbox");
    if (!icon) return nullptr;
    if (Bone* bone = icon->getBone("Layer3")) bone->addDisplay(&picture, 0);
    icon->setPosition(phoneSize.width / 2, phoneSize.height / 2);
    return icon;
}

void UnlockAnnouncer::showRing(FuncUIType type, Node& house) {
    LogDebug("_doShowEnvUnlockEff",
             (std::string("_doShowEnvUnlockEff:") + getTownFunction(type).entry).c_str());
    m_isPlaying = false;
    Node* title = getTownFunction(type).findTitle(*m_town.getWorld());
    const auto open = [title] {
        if (title) showPadlock(*title, false);
    };
    Armature* ring = loadArmature("texture/effect/Huan/Huan.csb", "Huan");
    if (!ring) return open();
    if (title) title->setColor({255, 255, 255});
    ring->setPosition(getScreenPosition(house) - Vec2(0, house.getBoundingBox().size.height / 2));
    m_town.addChild(ring);
    playToEnd(*ring, "Enter_Open", [ring, open] {
        open();
        ring->runAction(actions::sequence({actions::delay(0.2f), actions::removeSelf()}));
    });
    ring->setAllGlobalZOrder(1001);
}

void UnlockAnnouncer::revealButton(Node& button) {
    button.setVisible(true);
    Armature* light = loadArmature("UI/Common/Gacha1light.ExportJson", "Gacha1light");
    if (!light) return;
    light->setPosition(button.getContentSize().width / 2, button.getContentSize().height / 2);
    light->setScale(1.5f);
    button.addChild(light);
    playOnceAndRemove(*light, "Uijiesuo");
    light->setAllGlobalZOrder(2000);
}

void UnlockAnnouncer::showPadlock(Node& title, bool isLocked) {
    constexpr int kGrey = 166;
    title.setCascadeColorEnabled(true);
    title.setColor(isLocked ? Color3B(kGrey, kGrey, kGrey) : Color3B(255, 255, 255));
    if (isLocked == (title.getChildByName(kPadlockName) != nullptr)) return;
    LogDebug("_doDownUIUnlockLogic", isLocked ? "addLock" : "removeLock");
    if (!isLocked) return title.removeChildByName(kPadlockName);
    Sprite* padlock = Sprite::create("UI/Common/Suo.png");
    if (!padlock) return;
    padlock->setAnchorPoint({0.5f, 0});
    padlock->setPosition(0, title.getContentSize().height / 2 - 10);
    padlock->setGlobalZOrder(title.getGlobalZOrder());
    title.addChild(padlock, 1, kPadlockName);
}

}  // namespace Orvanta
