#pragma once

namespace Orvanta {

struct ForenoticeData;

// Shows the server's announcements, one after the other, while the player is idle in the town.
class ForenoticePersenter {
public:
    static void checkAndPersentSeqInMainScene();
    static void fetchAndPersent();
    static void persent(const ForenoticeData& notice);
};

}  // namespace Orvanta
