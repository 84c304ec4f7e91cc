#pragma once

#include "core/base/Singleton.h"

namespace Orvanta {

class BattlePointEffect;
class Marquee;
class SystemBroadcasts;
class ToastStack;

// What shows above every scene: toasts, bubbles, the rising battle power and the broadcasts.
class OverlapHint : public Singleton<OverlapHint> {
public:
    static constexpr float kToastHeight = 57;

    OverlapHint();
    ~OverlapHint() override;

    // Toasts. Only those of gold and copper show their prefix.
    static void showGetItem(const std::string& prefix, const std::string& itemId, int count);
    static void showGetItems(const std::string& prefix, const std::map<std::string, int>& items);
    static void showGetRewards(const std::string& prefix, const std::string& reward, int times);
    // Nothing for a reward that names no item.
    static void showGetFormatRewards(const std::string& prefix, const std::string& reward, int times);
    static void showGetGold(const std::string& prefix, int amount);
    static void showGetCopper(const std::string& prefix, int amount);
    // A rate of 2 or more gets a badge.
    static void showGetText(const std::string& text, int rate);

    static void showBubbleText(const std::string& text);
    // The marquee; of the lines that wait, that of the highest priority comes first.
    static void showRollText(const std::string& text, int priority);

    // Tell the world of the player's deed, when it is worth it.
    static void checkAndShowGachaRollText(const std::string& name, int rarity, int priority);
    static void checkAndShowTimelimeGachaRollText(const std::string& name);
    static void checkAndShowGoldMineExtraRewards(const std::string& name);
    static void checkAndShowPvpRollText(int rank);
    static void checkAndShowCreateChar(const std::string& name, int rarity);
    static void checkAndShowPvpResultRollText(int rank);

    void _showRollText(const std::string& text, int priority);
    void _showRaiseBattlePoint(int from, int to);
    void showSysBroadcast(int id);
    void update(float dt);

private:
    std::unique_ptr<ToastStack> m_toasts;
    std::unique_ptr<BattlePointEffect> m_battlePoint;
    std::unique_ptr<Marquee> m_marquee;
    std::unique_ptr<SystemBroadcasts> m_broadcasts;
};

}  // namespace Orvanta
