#pragma once

#include "core/layout/OVUIProtocol.h"
#include "core/layout/loadWidget.h"

namespace engine {
class LoadingBar;
}

namespace Orvanta {

// A fighter of the arena, with its hit points.
class PvpIconNode : public Node, public OVUIProtocol {
public:
    static PvpIconNode* create() { return createObject<PvpIconNode>(); }
    static PvpIconNode* createFromCSB(const std::string& file) { return loadWidget<PvpIconNode>(file); }
    void initAfterCSBLoaded() override;

    void setIconSpr(const std::string& picture);
    void setHpPer(int percent);
    // Nobody comes back to life.
    void setIsDead(bool isDead);

private:
    Node* m_iconNode = nullptr;
    LoadingBar* m_hpBar = nullptr;
    Node* m_killedIcon = nullptr;
};

}  // namespace Orvanta
