/*
 * A fixed table ties functions of the town to the buildings that open them. Wiring looks up each
 * one's title and house in the world, puts a notice dot on the title where the table names one,
 * and lays a touch area over the house. A touch then goes through one handler, which opens the
 * building's screen and ends the current guide step.
 */
#include "town/hub/TownBuildings.h"

#include "battle/world/model/GameUIWorld.h"
#include "battle/world/model/scenery/EnvObject.h"
#include "town/hub/BuildingTouch.h"
#include "town/hub/MainTownScene.h"
#include "town/navigation/TownFunctions.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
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
    // The table is static because the touch listeners keep references to its rows long after
    // wiring has returned.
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
    // Without a player the test stops before the flag is set, so a call that comes too early can
    // be repeated later.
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
    // A world may lack the house; its title keeps the dot, but there is neither a button nor a
    // guide target.
    if (!house) return;
    Widget* button = addTouchArea(*house, function.entry + std::string("Door"));
    button->addTouchEventListener(
        [this, &building, button](Ref*, Widget::TouchEventType type) { onTouch(building, *button, type); });
    if (building.guideId) m_town.registerNodeToGuideMap(house, building.guideId, building.widgetId);
}

void TownBuildings::onTouch(const Building& building, Widget& button, Widget::TouchEventType type) {
    if (type == Widget::TouchEventType::moved) return;
    const bool isPress = type == Widget::TouchEventType::began;
    // One flag serves all the buildings: while a finger is down, a second press is dropped, on the
    // same house or another. A release or a cancel clears the flag.
    if (std::exchange(m_isPressed, isPress) && isPress) return;
    if (!followBuildingTouch(button, type) || !m_town.isWorldInputEnabled()) return;
    // World input goes off before the screen opens, so that another touch can't open a second one
    // on top.
    m_town.setWorldInputEnabled(false);
    building.open();
    m_town.finishGuideStep();
}

}  // namespace Orvanta
