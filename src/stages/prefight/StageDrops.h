#pragma once

#include <string>
#include <vector>

namespace engine {
class Label;
}

namespace Orvanta {

class ItemBoxWithText;
struct RewardDataInfo;
struct SimpleInfo;

// The row of what a stage is likely to give.
class StageDrops {
public:
    static constexpr std::size_t kSlots = 5;

    // The parent holds the places "drop1" to "drop5", and those of their names.
    explicit StageDrops(Node& parent);

    // One reward for each item, in the order of their references.
    static std::vector<const RewardDataInfo*> choose(const SimpleInfo& stage, bool isFirstWin);

    void show(const std::vector<const RewardDataInfo*>& rewards, int factor);

private:
    struct Slot {
        Node* place = nullptr;
        Node* namePlace = nullptr;
        Label* name = nullptr;
        ItemBoxWithText* box = nullptr;
        float homeX = 0;
    };

    static void fill(const Slot& slot, const RewardDataInfo& reward, int factor);

    std::array<Slot, kSlots> m_slots;
};

}  // namespace Orvanta
