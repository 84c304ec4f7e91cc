#pragma once

#include <functional>
#include <string>

namespace Orvanta {

struct FortData;

// A row of the hold list: a fort, who holds it, and its reward.
class FortInfoNode : public Node {
public:
    static FortInfoNode* create(int fortIndex, int rewardStatus, const FortData& fort,
                                const std::string& guildName) {
        return createObject<FortInfoNode>(fortIndex, rewardStatus, fort, guildName);
    }
    using Node::init;
    bool init(int fortIndex, int rewardStatus, const FortData& fort, const std::string& guildName);

    // 0 to be claimed, 1 claimed, -1 nothing.
    void refreshByStatus(int rewardStatus);
    Size getItemContentSize() const { return m_background->getContentSize(); }

    // Hears the rewards, with commas between.
    std::function<void(const std::string&)> m_claimedCallback;

private:
    void claim();

    int m_fortIndex = 0;
    Node* m_background = nullptr;
    Node* m_getButton = nullptr;
    Node* m_claimedMark = nullptr;
};

}  // namespace Orvanta
