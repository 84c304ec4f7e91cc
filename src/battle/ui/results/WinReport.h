#pragma once

namespace Orvanta {

// Tells the server of a win, once. What the stage has yielded becomes the player's when that is accepted; who
// gives up after a refusal leaves without it.
class WinReport {
public:
    // The rewards are those of the stage itself, which the server adds without being told.
    explicit WinReport(int stars, std::vector<std::string> completeRewards = {})
        : m_stars(stars), m_completeRewards(std::move(completeRewards)) {}

    // Does nothing once a report is out. `screen` owns this report.
    void _uploadDataToServer(Node& screen, const std::function<void()>& leave);

    // The last chance to credit something.
    std::function<void()> m_beforeSending;

private:
    void takeYield() const;

    int m_stars;
    std::vector<std::string> m_completeRewards;
    bool m_isSent = false;
};

// After an accepted report, in this order: achievements, statistics and daily missions went with it; what the
// battle has yielded becomes the record's, and is saved.
void forgetReportedProgress();
void applyPendingChanges();

}  // namespace Orvanta
