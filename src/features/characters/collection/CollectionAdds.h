#pragma once

#include "features/characters/BaseAdds.h"

namespace Orvanta {

// The numbers of the collection window: what the selected entry adds by itself and for being owned, and what
// all owned ones add together. Numbers that have changed jump.
class CollectionAdds {
public:
    explicit CollectionAdds(Node& window);

    void setBaseAdd(const BaseAdds& adds);
    void setHaveAdd(const BaseAdds& adds);
    void setTotalBuff(int atk, int hp, int def, int skill);
    // Without the own adds, the others stand in the middle.
    void hiddenPolicyAddLabel(bool hide);
    // The next ones are shown without a jump.
    void forgetSums() { m_lastSum = m_lastCollectSum = kNoSum; }

private:
    static constexpr int kNoSum = -1;

    // Of the labels "PREFIX-l-1" and "PREFIX-add-1", and of the second pair.
    void showTwoAdds(Node& panel, const std::string& prefix, const char* armature, const BaseAdds& adds,
                     int& lastSum);
    void flash(const std::string& armature);

    Node& m_window;
    Node& m_ownAddPanel;
    Node& m_collectAddPanel;
    const float m_collectPanelX;
    int m_lastCollectSum = kNoSum;
    // Of the own adds or the totals, whichever came last.
    int m_lastSum = kNoSum;
};

}  // namespace Orvanta
