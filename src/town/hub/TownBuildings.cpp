#include "town/hub/TownBuildings.h"

#include "battle/world/model/GameUIWorld.h"
#include "battle/world/model/scenery/EnvObject.h"
#include "core/audio/audio_utils.h"
#include "engine/ui/Button.h"
#include "town/hub/MainTownScene.h"
#include "town/navigation/TownFunctions.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

constexpr float kPressedScale = 1.1f;
// The world follows the finger, so a drag ends on the building that it began on.
constexpr float kLongestTap = 20;

Button* createTouchArea(const EnvObject& house) {
    Button* button = Button::create("UI/MainScene/fakeBtn.png");
    const Rect& custom = house.getCustomTouchBox();
    const bool isCustom = custom.size.width > 0 && custom.size.height > 0;
    const Rect box = house.getBoundingBox();
    const Rect area = isCustom ? custom : Rect(box.origin - house.getPosition(), box.size);
    button->setContentSize({1, 1});
    button->setAnchorPoint({0, 0});
    button->setPosition(area.origin);
    button->setScale(area.size.width, area.size.height);
    button->setSwallowTouches(false);
    return button;
}

}  // namespace

struct TownBuildings::Building {
    FuncUIType function;
    void (*open)();
    const char* guideId = nullptr;
    const char* widgetId = nullptr;
    // On its title.
    const char* dot = nullptr;
    Vec2 dotOffset;
    Vec2 dotAnchor{1, 1};
};

void TownBuildings::wire() {
    using Town = MainTownScene;
    static const Building buildings[] = {
        {FuncUIType::RandomShop, Town::showRandomShopUI, "guide_randomShopEnter", "randomShopUI"},
        {FuncUIType::ArenaPvp, Town::showArenaPvpUI, "guide_pvpUIEnter", "pvpUI"},
        {FuncUIType::Guild, Town::showGuildUI, "guide_guildUIEnter", "guildUI", "gd_ui", {}, {2, 3.5f}},
        {FuncUIType::Policy, Town::showPolicyLayer, "guide_policyUIEnter", "policyUIEnter"},
        {FuncUIType::Gacha, Town::showGachaUI, "guide_gatyaEnter", "gatyaUI", "notice_gacha_ui", {-10, -45}},
        {FuncUIType::PveHub, Town::showPveUI},
        {FuncUIType::Travel, Town::showTravelUI, nullptr, nullptr, "notice_travel_ui", {-10, -50}},
        {FuncUIType::WorldMatch, Town::showWulinUI},
        {FuncUIType::GoldMine, Town::showGoldMineLayer},
    };
    if (!m_town.getPlayer() || std::exchange(m_isWired, true)) return;
    for (const Building& building : buildings) wire(building);
}

void TownBuildings::wire(const Building& building) {
    const TownFunction& function = getTownFunction(building.function);
    Node* title = function.findTitle(*m_town.getWorld());
    if (title && building.dot)
        NoticeManager::getInstance()->registerNode(building.dot, title, building.dotAnchor,
                                                   building.dotOffset);
    EnvObject* house = function.findHouse(*m_town.getWorld());
    if (!house) return;
    Button* button = createTouchArea(*house);
    button->setName(function.entry + std::string("Door"));
    house->addChild(button);
    button->setAllGlobalZOrder(house->getGlobalZOrder());
    button->addTouchEventListener(
        [this, &building, button](Ref*, Widget::TouchEventType type) { onTouch(building, *button, type); });
    if (building.guideId) m_town.registerNodeToGuideMap(house, building.guideId, building.widgetId);
}

void TownBuildings::onTouch(const Building& building, Widget& button, Widget::TouchEventType type) {
    Node& house = *button.getParent();
    if (type == Widget::TouchEventType::moved) return;
    if (type == Widget::TouchEventType::began) {
        if (std::exchange(m_isPressed, true)) return;
        playClickSound(type);
        return house.setScale(kPressedScale);
    }
    m_isPressed = false;
    house.setScale(1);
    const bool isTap =
        type == Widget::TouchEventType::ended &&
        std::abs(button.getTouchEndPosition().x - button.getTouchBeganPosition().x) <= kLongestTap;
    if (!isTap || !m_town.isWorldInputEnabled()) return;
    m_town.setWorldInputEnabled(false);
    building.open();
    m_town.finishGuideStep();
}

}  // namespace Orvanta
