#pragma once

#include <string>

namespace Orvanta {

struct FormerIds;

// The peculiarities of a kind of waiting change.
struct ChangeRules {
    static const ChangeRules& of(const std::string& kind);

    // Does the change again on a record that has just come. False when it doesn't fit any more: another phone
    // of the player may have gone on meanwhile.
    bool (*repeat)(const std::string& body) = [](const std::string&) { return true; };
    // The change names the piece or the gem that was put on. The server takes the whole of it.
    std::string (*complete)(const std::string& body) = [](const std::string& body) { return body; };
    // The record numbers the hero or the piece otherwise than the game did.
    std::string (*renumber)(const std::string& body, const FormerIds& former) =
        [](const std::string& body, const FormerIds&) { return body; };
    // A reply about copper, points, pieces or gems would undo the change, so it goes before each deed.
    bool isUnpaid = false;
    // The change only ever adds something: a login carries it, whatever the record there is.
    bool fitsAnyRecord = false;
    bool endsWithDay = false;
    // A bought level of a skill goes out once, until somebody knows whether it has arrived.
    bool isLevel = false;
};

}  // namespace Orvanta
