#pragma once

namespace Orvanta {

// Tells the server of a win, once. What the stage has yielded becomes the player's when that is accepted; who
// gives up after a refusal leaves without it.
class WinReport {
public:
    // The rewards are those of the stage itself, which the server adds without being told.
    explicit WinReport(int stars, std::vector<std::string> completeRewards = {})
        : m_stars(stars), m_completeRewards(std::move(completeRewards)) {}

    // All that the battle yields is credited: from now on the win outlives the game.
    void keep() const;
    // Sends it, unless it is out already. `next` runs when the server has answered; a later one takes its
    // place. `screen` owns this report.
    void _uploadDataToServer(Node& screen, const std::function<void()>& next);

private:
    void onAnswer(bool isAccepted);
    void takeYield() const;

    int m_stars;
    std::vector<std::string> m_completeRewards;
    bool m_isSent = false;
    bool m_isAnswered = false;
    std::function<void()> m_next;
};

// After an accepted report: what the battle has yielded becomes the record's, and is saved.
void applyPendingChanges();

}  // namespace Orvanta
