#pragma once

#include <concepts>
#include <functional>

namespace Orvanta {

struct Harmless {};
// Reads, or tells a value that may arrive twice.
inline constexpr Harmless harmless;

// What it means that no answer came: no reply, an error page, or one that can't be read. Nobody knows then
// whether the server has done what it was asked.
class Silence {
public:
    // Nothing: it is a failure like any.
    Silence(Harmless) {}
    // The request changes the player. Whether it has arrived shows in a value of the player's record, which
    // is looked at before sending and again in a record that is asked for after the silence.
    template <std::invocable Look, class HasChanged = std::not_equal_to<>>
    Silence(Look look, HasChanged hasChanged = {})
        : m_watch([=] { return [=, before = look()] { return hasChanged(look(), before); }; }) {}

    bool isHarmless() const { return !m_watch; }
    // Looks now; the answer tells whether it looks different later.
    std::function<bool()> watch() const { return m_watch(); }

private:
    std::function<std::function<bool()>()> m_watch;
};

}  // namespace Orvanta
