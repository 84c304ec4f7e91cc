#pragma once

#include "app/loading/ILoadingUI.h"
#include "core/base/Singleton.h"
#include "engine/scene/Layer.h"

namespace engine {
class LoadingBar;
class TextNode;
}  // namespace engine

namespace Orvanta {

struct RaidTeammateData;

// The loading screen of a team raid: the player and the teammate, each with a bar.
class TeamRaidLoadingUI : public ILoadingUI, public Layer, public Singleton<TeamRaidLoadingUI> {
public:
    TeamRaidLoadingUI();
    ~TeamRaidLoadingUI() override;
    bool init() override;
    // Who they are, from the stage session.
    void setInfo();

    void startAction() override;
    void setIsComplete(bool isComplete, float progress, float) override;
    bool isComplete() const override { return m_isComplete; }
    void update(float dt) override;
    void removeThisFromParent();

private:
    void turnSpinner();
    void showPercents(float own, float teammate);

    Node* m_rootNode = nullptr;
    LoadingBar* m_ownBar = nullptr;
    LoadingBar* m_teammateBar = nullptr;
    TextNode* m_ownLabel = nullptr;
    TextNode* m_teammateLabel = nullptr;
    bool m_isComplete = false;
    float m_progress = 0;
};

}  // namespace Orvanta
