#pragma once

#include <functional>
#include <string>

#include "config/GachaType.h"

namespace engine {
class Armature;
class Node;
}  // namespace engine

namespace Orvanta {

class ButtonWithLabel;
class OrvantaRichLabel;
struct GachaKind;

// One of the three gachas in the scene: its prices, the wait for its free draw, its guarantee, its summoning.
class GachaStand {
public:
    GachaStand(GachaType type, Node& root);

    const GachaKind& getKind() const { return m_kind; }
    ButtonWithLabel* getSingleButton() const { return m_singleBtn; }
    int getPrice(int times) const { return times == 1 ? m_onePrice : m_tenPrice; }
    bool hasFreeDraw() const;
    // Nothing while a free draw waits.
    int getCost(int times) const { return times == 1 && hasFreeDraw() ? 0 : getPrice(times); }
    // Empty when no guarantee is counted.
    std::string getMustGetText() const { return m_leftMustGetTimes >= 1 ? m_mustGetText : ""; }

    // What the record says of the free draw.
    void showFreeDraw();
    void _refreshNormalGachaFreeTimes();
    // By the draws that count for it.
    void showGuarantee(int draws);
    // After a draw it also says when the next one pays.
    void advanceGuarantee(int draws);

    void _showProcessAni(const std::function<void()>& onDone);

private:
    void showPrice(ButtonWithLabel& button, int times) const;

    const GachaKind& m_kind;
    int m_onePrice;
    int m_tenPrice;
    int m_leftMustGetTimes = 0;
    std::string m_mustGetText;
    bool m_showsFree = false;

    ButtonWithLabel* m_singleBtn = nullptr;
    Armature* m_summoner = nullptr;
    Armature* m_light = nullptr;
    OrvantaRichLabel* m_countdownLabel = nullptr;
    // Null where the kind has no use for them.
    OrvantaRichLabel* m_freeTimesLabel = nullptr;
    OrvantaRichLabel* m_mustGetLabel = nullptr;
};

}  // namespace Orvanta
