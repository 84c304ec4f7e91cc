#include "record/PlayerScoped.h"

namespace Orvanta {
namespace {

struct Scope {
    std::vector<std::function<void()>> forgetters;
    std::string owner;
    int generation = 0;
};

Scope& scope() {
    static Scope scope;
    return scope;
}

}  // namespace

PlayerScoped::PlayerScoped(std::function<void()> forget) {
    scope().forgetters.push_back(std::move(forget));
}

void PlayerScoped::forgetAll() {
    for (const auto& forget : scope().forgetters) forget();
    scope().owner.clear();
    ++scope().generation;
}

int PlayerScoped::getGeneration() {
    return scope().generation;
}

const std::string& PlayerScoped::getOwner() {
    return scope().owner;
}

void PlayerScoped::setOwner(const std::string& player) {
    scope().owner = player;
}

}  // namespace Orvanta
