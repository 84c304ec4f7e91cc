#pragma once

#include <functional>

#include "battle/world/guide/GuideHelper.h"

namespace engine {
class Armature;
}

namespace Orvanta {

class OrvantaRichLabel;
class PriceTag;

// Stands on the talent that comes next: what it adds and what it costs.
class TalentActiveNode : public Node, public GuideHelper {
public:
    static constexpr char kLayout[] = "UI/TalentUI/TalentActiveNode.csb";

    static TalentActiveNode* create() { return createObject<TalentActiveNode>(); }
    bool init() override;

    void refreshData();
    void playActiveAnim(float speed);

    std::function<void()> m_activeCallback;
    std::function<void()> m_animEndCallback;

private:
    OrvantaRichLabel* m_bonusLabel = nullptr;
    PriceTag* m_cost = nullptr;
    Armature* m_light = nullptr;
};

}  // namespace Orvanta
