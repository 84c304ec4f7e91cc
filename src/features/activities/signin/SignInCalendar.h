#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "core/lists/ListHelperT.h"

namespace engine {
class ScrollView;
}

namespace Orvanta {

class ItemBoxWithText;
enum class ItemBoxTouchEventType : int;

// The signed days at which the four cumulative rewards are reached.
inline constexpr std::array kSignInThresholds{7, 14, 21, 28};

// The thirty days of the daily sign-in, for its tab and its older window. A tap on today's cell claims it.
class SignInCalendar {
public:
    static constexpr int kDays = 30;

    struct Rules {
        const char* glowFile;
        // The row of the table whose VIP multiple the first cell has.
        int firstVipRow;
        std::function<void()> onSigned;
    };

    // The screen owns it, and is kept while a claim waits. `root` has "nodes-scrollview" and
    // "RewardInfoNode".
    SignInCalendar(Node& screen, Node& root, Rules rules);
    SignInCalendar(const SignInCalendar&) = delete;
    ~SignInCalendar();

    // The count of this cycle. A full one takes the cumulative claims with it.
    static int countSignedDays();
    // Shows what a cumulative reward holds.
    static void previewRewards(int threshold);
    // Its claim has been answered.
    static void takeRewards(int threshold);
    // "Signed in: 3 days".
    static std::string describeTotal();

private:
    // With the row before it, where the last signed days may be.
    static void showToday(ScrollView& view);
    void _initDayNode();
    void fillCell(int index);
    void addGlow(Node& cell, int index);
    int getMultiple(int index) const;
    void onBoxTouched(ItemBoxWithText& box, ItemBoxTouchEventType event, int index);
    void claim(ItemBoxWithText& box, int index);
    void takeDay(ItemBoxWithText& box, int index, int multiple);

    Node& m_screen;
    const Rules m_rules;
    Node* m_cells = nullptr;
    std::vector<std::string> m_rewards;
    RefPtr<ListHelperT<std::vector<std::string>>> m_filler;
};

}  // namespace Orvanta
