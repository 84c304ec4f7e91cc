#pragma once

#include <string>
#include <vector>

#include "server/transport/Done.h"

namespace Orvanta {

struct GuessRecordData;
struct MatchRecordData;
struct ScheduleData;
struct WorldMatchInfo;

// The world match.
class WebServersWorldMatch {
public:
    static void getWorldMatchData(const Done<const WorldMatchInfo&>& done);
    // With the log of all fights and that of the player's.
    static void getWorldMatchScheduleData(
        const Done<const ScheduleData&, const MatchRecordData&, const MatchRecordData&>& done);
    static void getWorldMatchMatchRecordData(const Done<const MatchRecordData&>& done);
    static void getWorldMatchGuessRecordData(const Done<const std::vector<GuessRecordData>&>& done);
    static void joinWorldMatch(const CodeDone<>& done);
    // `index` is the stake's place among those offered, from 1.
    static void guessWorldMatch(int curPhase, const std::string& recordId, const std::string& name,
                                int iconIndex, int index,
                                const Done<const std::vector<GuessRecordData>&>& done);
};

}  // namespace Orvanta
