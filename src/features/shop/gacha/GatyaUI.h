#pragma once

#include <memory>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/StateEnableModuleUI.h"
#include "features/shop/gacha/GachaStand.h"

namespace engine {
class Scene;
class Widget;
}  // namespace engine

namespace Orvanta {

class CopperGoldBannerWrap;
struct GachaItemInfo;

// The scene of the draws.
class GatyaUI : public StateEnableModuleUI, public GuideHelper {
public:
    // Asks the server for the free draws first.
    static void jumpToThisScene();
    static Scene* createScene();
    static GatyaUI* create() { return createObject<GatyaUI>(); }
    GatyaUI();
    ~GatyaUI() override;
    bool init() override;

    void enableLayerTouch() override { m_isTouchEnabled = true; }
    void disableLayerTouch() override { m_isTouchEnabled = false; }
    void askForFreeDraws();

private:
    GachaStand& getStand(GachaType type) { return m_stands[static_cast<int>(type)]; }
    void addStand(GachaType type, Node& root);
    void attachGuide(Node& closeBtn);
    void showFreeDraws();
    void showChanceUp();

    void onDrawTapped(GachaType type, int times);
    void drawAgain(GachaType type, int times);
    void refuse(GachaType type);
    void summon(GachaType type, int times, int price);
    void _getCard(GachaType type, int times, int price);
    void present(GachaType type, int times, std::vector<GachaItemInfo> drawn);
    void _analysisGachaModule(GachaType type, int times);

    void showDetail(GachaType type);
    void endGuideStep(const std::string& widgetId);
    void leave();

    std::vector<GachaStand> m_stands;
    std::unique_ptr<CopperGoldBannerWrap> m_banner;
    Widget* m_closeBtn = nullptr;
    Node* m_changeUpArm = nullptr;
    bool m_isTouchEnabled = true;
    // From a tap until the server is asked. No button works meanwhile.
    bool m_isSummoning = false;
};

}  // namespace Orvanta
