#pragma once

#include <string>

namespace Orvanta {

// One thing that may drop: every row of a drop table rolls on its own.
struct DropInfo {
    std::string icon;
    // A reward reference.
    std::string drop;
    float probability = 0;
    float scaleX = 1;
    float scaleY = 1;
};

// The same as the server lists it, all tables in one.
struct NetWorkDropInfo {
    int id = 0;
    std::string drop;
    float probability = 0;
};

}  // namespace Orvanta
