#pragma once

#include <set>
#include <string>

namespace engine {

// What a layout file needs before it can be built at once.
struct LayoutFilesInfo {
    std::set<std::string> unused;  // kept for callers that walk all four
    std::set<std::string> pictures;
    std::set<std::string> sheets;
    std::set<std::string> armatures;
};

}  // namespace engine
