/*
 * Decides for each of four buttons whether it is hidden, padlocked or open, and plays the show
 * that opens it. The constructor checks every type against the stage records; a stage newly
 * reached is noted in the game record and announced, one not reached gets a padlock and a tip. An
 * announcement runs from banner to flying icon to the removal of the padlock, and then starts the
 * next in the queue. Callbacks hold this object by bare pointer, so it must outlive the buttons'
 * listeners and the running animations.
 */
#include "town/oldmenu/OldMenuUnlocks.h"

#include "app/start/ModeFlags.h"
#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "core/base/atMostOnce.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "core/windows/ModuleUI.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Widget.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "town/navigation/UnlockAnnouncer.h"

namespace Orvanta {
namespace {

using Type = OldMenuUnlocks::Type;

constexpr char kPadlockName[] = "lockSpr";

struct Function {
    const char* button;
    const char* stage;
    // A pointer to member, so that check() can both read and set the flag of whichever type it is
    // given.
    bool GameRecord::*isUnlocked;
    // In the names of its tip's node and text.
    const char* tip;
    // The middle of a file name: "Front" becomes UI/MainScene/UI_Enter_Front.png.
    const char* picture;
};

const Function& getFunction(Type type) {
    static const Function functions[] = {
        {"botButtonNode/policyBtn", "stage7", &GameRecord::m_IsPolicyUnlock, "policy", "Front"},
        {"topButtonNode/gacBtn", "stage7", &GameRecord::m_IsGatyaUnlock, "gacha", "Gacha"},
        {"botButtonNode/forgeBtn", "stage5", &GameRecord::m_IsForgeUnlock, "forge", "Forge"},
        {"topButtonNode/achBtn", "stage9", &GameRecord::m_IsAchUnlock, "ach", "Success"},
    };
    // The enum's value is the index, so the rows must stand in the order of UnlockType, and a new
    // type needs its row at the matching place.
    return functions[static_cast<int>(type)];
}

}  // namespace

OldMenuUnlocks::OldMenuUnlocks(Node& menu, Node& layoutRoot) : m_menu(menu), m_root(layoutRoot) {
    // This order is also that of the shows: if stage7 has just been reached, Gacha plays first and
    // Policy waits.
    for (const Type type : {Type::Achievement, Type::Gacha, Type::Policy, Type::Forge}) check(type);
}

Node& OldMenuUnlocks::getButton(Type type) const {
    return *ChildBinder(&m_root).g<Node*>(getFunction(type).button);
}

// Debug mode shows the button and leaves before any padlock, show or change of the record.
void OldMenuUnlocks::check(Type type) {
    const Function& function = getFunction(type);
    const bool isReached = StageRecordManager::getInstance()->checkStageIsUnlockWithDif(
        function.stage, SectionDifficulty::Normal);
    getButton(type).setVisible(isReached || isDebugMode);
    bool& isUnlocked = GameRecord::getInstance()->*function.isUnlocked;
    if (isUnlocked || isDebugMode) return;
    addPadlock(type);
    if (isReached) {
        // Noted before the show plays, so that the next menu returns early above and does not
        // repeat it.
        isUnlocked = true;
        return announce(type);
    }
    // Comes before the cast, so that isLocked() answers right even for a button that is no Widget
    // and can show no tip.
    m_locked.insert(type);
    auto* button = dynamic_cast<Widget*>(&getButton(type));
    if (!button) return;
    // A press shows the tip and its end or cancelling hides it; moves are skipped, as they would
    // hide it under the finger.
    button->addTouchEventListener([this, type](Ref*, Widget::TouchEventType touch) {
        if (touch != Widget::TouchEventType::moved)
            _showLockTips(type, touch == Widget::TouchEventType::began);
    });
}

void OldMenuUnlocks::addPadlock(Type type) {
    constexpr Color3B kGrey{166, 166, 166};
    constexpr Vec2 kRaised{0, 10};
    Node& button = getButton(type);
    button.setColor(kGrey);
    Sprite* padlock = Sprite::create("UI/Common/Suo.png");
    if (!padlock) return;
    const Vec2 middle(button.getContentSize().width / 2, button.getContentSize().height / 2);
    // On a button of 100 by 80 the padlock lies at (50, 40), for Achievement at (50, 50); Gacha's
    // is at (0, 10) whatever the size.
    padlock->setPosition(type == Type::Gacha         ? kRaised
                         : type == Type::Achievement ? middle + kRaised
                                                     : middle);
    if (type == Type::Gacha) padlock->setGlobalZOrder(999);
    button.addChild(padlock, 0, kPadlockName);
}

void OldMenuUnlocks::_showLockTips(Type type, bool isShown) {
    // "policy" leads to the node policyUnlockNode and the text id_policyUnlock_desc.
    const std::string name = getFunction(type).tip;
    Node* tip = m_root.getChildByName(name + "UnlockNode");
    Node* place = tip ? tip->getChildByName("descNode") : nullptr;
    if (!place) return;
    tip->setVisible(isShown);
    // Clears the former text on showing too, so that repeated touches don't stack labels.
    place->removeAllChildren();
    if (isShown)
        place->addChild(TTFLabelHelper::createRichLabel(localized("id_" + name + "Unlock_desc"), 22, 300));
}

void OldMenuUnlocks::announce(Type type) {
    // While a show runs, the type just joins the queue. The flag stays set until announceNext()
    // clears it, so every way through a show has to end there.
    if (std::exchange(m_isPlaying, true)) return m_waiting.push_back(type);
    Armature* banner = loadArmature("UI/Common/Spfunction.ExportJson", "Spfunction");
    if (!banner) return flyIcon(type);
    banner->setPosition(phoneSize.width / 2, phoneSize.height * 0.7f);
    m_menu.addChild(banner);
    // Both the banner's event and its end call this. The icon must start once, or announceNext()
    // would run twice for one type; the end serves when the event does not come.
    const auto fly = atMostOnce([this, type] { flyIcon(type); });
    banner->getAnimation()->setFrameHandler([fly](Armature*, const std::string& event) {
        if (event == "showunlock") fly();
    });
    playOnceAndRemove(*banner, "Xinjuese_Copy1", fly);
    banner->setAllGlobalZOrder(1001);
}

void OldMenuUnlocks::flyIcon(Type type) {
    Sprite* picture =
        Sprite::create(std::string("UI/MainScene/UI_Enter_") + getFunction(type).picture + ".png");
    Armature* icon = picture ? UnlockAnnouncer::createUnlockIcon(*picture) : nullptr;
    // Without an icon the button still opens and the queue moves on; otherwise later types would
    // wait forever.
    if (!icon) {
        unlock(type);
        return announceNext();
    }
    const Node& button = getButton(type);
    // The button's position counts in its parent's space, while the icon is a child of the menu,
    // so the point goes through world space.
    const Vec2 target =
        m_menu.convertToNodeSpace(button.getParent()->convertToWorldSpace(button.getPosition()));
    icon->getAnimation()->setFrameHandler([this, type, target](Armature* flying, const std::string& event) {
        if (event == "move") flying->runAction(actions::moveTo(0.367f, target));
        if (event == "unlock") unlock(type);
    });
    m_menu.addChild(icon);
    // Unlocks again in case the animation sent no "unlock" event; after one, the color is set and
    // the padlock gone already.
    playOnceAndRemove(*icon, "JiesuoGN", [this, type] {
        unlock(type);
        announceNext();
    });
    icon->setAllGlobalZOrder(kWindowZOrder);
}

void OldMenuUnlocks::unlock(Type type) {
    getButton(type).setColor({255, 255, 255});
    getButton(type).removeChildByName(kPadlockName);
}

void OldMenuUnlocks::announceNext() {
    // Cleared before the next announce(), which would otherwise put the type back into the queue.
    // The drama hears of the end when the queue is empty, not after each show.
    m_isPlaying = false;
    if (m_waiting.empty()) return DramaManager::getGlobalDramaManager()->onUserEvent("waitAnimEnd");
    const Type next = m_waiting.front();
    m_waiting.pop_front();
    announce(next);
}

}  // namespace Orvanta
