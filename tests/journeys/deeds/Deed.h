#pragma once

#include <concepts>
#include <functional>
#include <source_location>
#include <string>
#include <vector>

#include "journeys/support/Target.h"

namespace Orvanta {

class Doer;

// A tap on a target, or what else the player does there.
struct Step {
    Step(const char* target, Place place = Place::current());
    Step(const Target& target);
    template <std::invocable<Doer&> Act>
    Step(Act act) : act(std::move(act)) {}
    template <std::invocable Act>
    Step(Act act) : act([act](Doer&) { act(); }) {}

    std::function<void(Doer& player)> act;
};

// Scrolls its list first.
Step reach(const Target& target);
// A moment's rest: some buttons are deaf for so long.
Step pause(float seconds = 1);
Step type(const Target& field, const std::string& text);
// A building of the town, until this shows.
Step enter(const std::string& building, const std::string& sight);
// A way that several rows begin with, and what this one adds.
std::vector<Step> onward(std::vector<Step> way, const std::vector<Step>& further);

// Of an account, with its request as JSON.
struct Call {
    std::string account;
    std::string function;
    std::string request = "{}";
};

// Something that a player does and the server keeps: one row of the table of deeds and faults.
struct Deed {
    // `nextDay`: the record leaves one for today. `notTomorrow`: what it needs doesn't last over the night.
    enum class Again { anyTime, nextDay, notTomorrow, never };

    // That counts however the game ends.
    bool endsBattle() const;

    std::string name;
    // Those that change the player's record; each does so once.
    std::vector<std::string> functions;
    // From the town to where one tap is left, and that tap.
    std::vector<Step> way;
    std::vector<Step> deed;
    // As JSON, laid over the veteran's record.
    std::string record = "{}";
    Again again = Again::anyTime;
    // What has happened on the server before.
    std::vector<Call> before = {};
    // Who leaves right after the tap has called it off.
    bool canBeLeft = false;
};

// An object of this type in a source file adds its rows.
class Deeds {
public:
    Deeds(std::initializer_list<Deed> deeds);

    static std::vector<Deed>& all();
    // All with ALL=1, and otherwise this one.
    static std::vector<const Deed*> choose(std::string_view usual);
};

}  // namespace Orvanta
