/*
 * Keeps one table of functions by name, which the constructors fill and the static methods search.
 * Since it is sorted by name, listNames answers and runAll calls in alphabetical order.
 */
#include "testing/server/ServerFunctions.h"

namespace Orvanta {

ServerFunctions::ServerFunctions(std::initializer_list<std::pair<const std::string, Function>> functions) {
    // A name that is there already keeps its first function.
    all().insert(functions);
}

ServerFunctions::Function ServerFunctions::find(const std::string& name) {
    const auto function = all().find(name);
    return function == all().end() ? nullptr : function->second;
}

std::vector<std::string> ServerFunctions::listNames() {
    std::vector<std::string> names;
    for (const auto& [name, function] : all()) names.push_back(name);
    return names;
}

void ServerFunctions::runAll(const std::string& prefix, ServerCall& call) {
    for (const auto& [name, function] : all())
        if (name.starts_with(prefix)) function(call);
}

// Filled while the program's objects are built, in any order.
std::map<std::string, ServerFunctions::Function>& ServerFunctions::all() {
    // Built at the first call, so a constructor in another file finds it ready.
    static std::map<std::string, Function> functions;
    return functions;
}

}  // namespace Orvanta
