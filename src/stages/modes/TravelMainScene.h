#pragma once

#include <optional>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/StateEnableModuleUI.h"
#include "stages/modes/TravelPoints.h"
#include "stages/modes/TravelRoad.h"

namespace engine {
class Scene;
}  // namespace engine

namespace Orvanta {

class ButtonWithLabel;
class OrvantaRichLabel;
class TeamLevelWatch;

// Travels: each takes a point and brings experience, copper and things, without a fight.
class TravelMainScene : public StateEnableModuleUI, public GuideHelper {
public:
    static void jumpToThisScene();
    static Scene* createScene();
    static TravelMainScene* create() { return createObject<TravelMainScene>(); }
    bool init() override;
    void update(float dt) override;
    void enableLayerTouch() override {}
    void disableLayerTouch() override {}
    void askForPoints();

private:
    struct Gains {
        int copper = 0;
        int copperRatio = 1;
        int teamExp = 0;
        int expRatio = 1;
        std::string rewardIds;
    };

    void bindLayout(Node& layout);
    void close();
    void travelOnce();
    void travelOnceKnown();
    void collect(const Gains& gains, const TeamLevelWatch& before);
    void setContinuous(bool isOn);
    int getPointsPrice() const;
    void offerPoints();
    void buyPoints(int cost);
    // For the replies that tell points and purchases.
    std::function<void(bool, int, int, int)> stateTaker();
    void setPoints(int points, int freshTime);
    void refreshLabels();

    std::optional<TravelRoad> m_road;
    TravelPoints m_points;
    ButtonWithLabel* m_continueButton = nullptr;
    OrvantaRichLabel* m_pointsLabel = nullptr;
    OrvantaRichLabel* m_restoreLabel = nullptr;
    int m_purchases = 0;
    int m_mostPurchases = 0;
    // From a request until a second after its reply.
    bool m_isTravelling = false;
};

}  // namespace Orvanta
