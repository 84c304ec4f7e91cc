#pragma once

namespace Orvanta {

// What one donation costs and brings.
struct GuildDonation {
    // The numbers are data; every other one is copper, too.
    static constexpr int kCopper = 0;
    static constexpr int kGold = 1;

    static GuildDonation ofType(int type);
    static int getDailyLimit();

    int price = 0;
    int coins = 0;
    int contribution = 0;
};

}  // namespace Orvanta
