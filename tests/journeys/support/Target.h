#pragma once

#include <functional>
#include <source_location>
#include <string>

#include "engine/scene/Node.h"

namespace Orvanta {

// The line of a journey that a failure names.
using Place = std::source_location;

// Something on the screen that a journey speaks of, and the line that does so.
struct Target {
    // A node's name or whole text, or a path of names that may skip levels: "bagList/sellBtn".
    Target(const std::string& words, Place place = Place::current());
    Target(const char* words, Place place = Place::current()) : Target(std::string(words), place) {}
    Target(Node* node, Place place = Place::current());
    Target(std::string description, std::function<bool(Node&)> matches, Place place)
        : description(std::move(description)), matches(std::move(matches)), place(place) {}

    std::string description;
    std::function<bool(Node&)> matches;
    Place place;
};

// The box that shows this item.
Target itemBox(const std::string& itemId, Place place = Place::current());
// A text that has these words in it.
Target textWith(const std::string& words, Place place = Place::current());
// Of several alike the one nearest to the other in the tree: beside("Herb", "sellBtn") is that row's button.
Target beside(const Target& other, const Target& wanted);

}  // namespace Orvanta
