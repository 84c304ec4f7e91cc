#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>

#include "record/json/JsonParser.h"
#include "server/transport/Silence.h"

namespace Orvanta {

// Whether no midnight of the server lies between an earlier record and the present one.
bool isOfTheSameDay(std::int64_t recordTime);

// A value of the player's record that each day begins anew: a new day is no trace of a deed.
template <class Value>
struct OfTheDay {
    bool operator==(const OfTheDay& earlier) const {
        return value == earlier.value || !isOfTheSameDay(earlier.recordTime);
    }

    Value value;
    std::int64_t recordTime = JsonParser::getRecordTime();
};

// What has been claimed of offers that end. Server and game each forget an ended one in their own time, so
// that only those count which both know.
struct ClaimsOfOffers {
    bool operator==(const ClaimsOfOffers& earlier) const;

    std::map<std::string, bool> claims;
};

// All that server functions give to the player or take, as texts. What also changes by itself, such as the
// energy, is not in it.
struct PlayerDescription {
    bool operator==(const PlayerDescription&) const = default;

    std::string lasting;
    OfTheDay<std::string> ofTheDay;
    ClaimsOfOffers ofOffers;
};
PlayerDescription describePlayer();

// What an old record lacks comes with the next one in any case. Only money that is gone tells of a deed then.
struct TraceOfDeed {
    TraceOfDeed();
    bool operator==(const TraceOfDeed& earlier) const;

    PlayerDescription player = describePlayer();
    std::array<int, 4> money;
    bool isRecordOld;
};

// The way to see in the player's record whether a request was carried out: `{Failure::alertOnly, deed}`. It
// sees any change; a function whose trace is elsewhere looks there.
inline constexpr auto deed = [] { return TraceOfDeed(); };

// What the record lacks: the answer of this function, which changes nothing, tells whether the deed is done.
Silence shownBy(const std::string& function, const std::string& body,
                const std::function<bool(const std::string& answer)>& isDone);

// For the way into a battle, which may cost energy alone.
extern const Silence entry;

}  // namespace Orvanta
