#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/Layer.h"
#include "engine/text/TextAlign.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace Orvanta {

class LoadingBarWithAction;

// The hit points of a fighter: a plain strip over its head, or the boss's at the top of the screen, with face
// and name. A boss can have several bars, one behind the other, which drain in turn.
class HpStrip : public Layer {
public:
    // What a mode changes on the boss's strip.
    struct Look {
        // It is shorter, stands farther right, and nobody is set against the boss.
        bool isShort = false;
        // In place of a percentage.
        bool writesPoints = false;
        bool countsBars = true;
    };

    // The boss's strip.
    static HpStrip* create(const std::string& bgFile, const std::string& firstBarFile,
                           const std::string& secondBarFile, const Look& look);
    static HpStrip* createNormal(const std::string& bgFile, const std::string& firstBarFile,
                                 const std::string& secondBarFile);

    // The fighter that the boss's strip shows now.
    const std::string& getEntInfoId() const { return m_entInfoId; }
    void setEntInfoId(const std::string& id) { m_entInfoId = id; }
    void setHeadIconAndName(const std::string& iconFile, const std::string& nameKey);
    void setBoss(bool isBoss);
    void setIsDead(bool isDead);

    // At once.
    void setHp(int hp, int maxHp);
    // Moves one bar. What is for a bar further down waits until those before it have drained.
    void setHp(int hp, int maxHp, float duration, int barIndex);

    // The bar that drains now; 0 is the last one, -1 none.
    int getCurrentIdx() const { return m_curBarIndex; }
    // Always the last bar while the strip writes the hit points.
    void setCurrentIdx(int index);
    // Shows how many bars are left.
    void setTotal(int index);
    void subHpIdx();
    void addHpIdx();
    bool isHpTextShown() const { return m_showHpText; }

    float getMaxLengh() const;
    Size getConSize() const;
    // The bars run from the right.
    void setFlipx(bool flipped);
    void fadeOut(float seconds);
    void fadeIn(float seconds);

private:
    struct Hp {
        int hp;
        int maxHp;
    };

    bool initBoss(const std::string& bgFile, const std::string& firstBarFile,
                  const std::string& secondBarFile);
    bool initNormal(const std::string& bgFile, const std::string& firstBarFile,
                    const std::string& secondBarFile);
    void addBars(const std::string& bgFile, const std::string& firstBarFile,
                 const std::string& secondBarFile);
    ImageView* addPicture(const std::string& file, const Vec2& position, int localZOrder);
    Label* addLabel(TextAlign align, const Vec2& anchor, const Vec2& position, int localZOrder);

    Vec2 place(const Vec2& usual, float xWhenShort) const;
    bool writesHp() const { return m_hpLabel && m_showHpText; }
    void writeHp(int hp, int maxHp);
    void moveCurrentBar(float percent, float duration);
    void onBarMoved(float percent, float duration);
    LoadingBarWithAction* otherBar() const { return m_currentBar == m_firstBar ? m_secondBar : m_firstBar; }
    std::vector<Node*> barParts() const;

    Look m_look;
    std::string m_entInfoId;
    ImageView* m_bgImage = nullptr;
    ImageView* m_vsIcon = nullptr;
    ImageView* m_headIcon = nullptr;
    ImageView* m_deadMark = nullptr;
    Label* m_nameLabel = nullptr;
    Label* m_hpLabel = nullptr;
    Label* m_totalLabel = nullptr;
    LoadingBarWithAction* m_firstBar = nullptr;
    LoadingBarWithAction* m_secondBar = nullptr;
    LoadingBarWithAction* m_currentBar = nullptr;
    std::map<int, Hp> m_pendingHp;  // by bar
    int m_curBarIndex = -1;
    bool m_isBoss = false;
    bool m_isDead = false;
    bool m_showHpText = true;
};

}  // namespace Orvanta
