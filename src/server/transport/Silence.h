#pragma once

#include <concepts>
#include <functional>
#include <optional>
#include <string>
#include <utility>

#include "server/pending/BattleReport.h"

namespace Orvanta {

enum class Harmless { harmless, finalValue, upToDate };
// Reads, or tells a value that may arrive twice.
inline constexpr Harmless harmless = Harmless::harmless;
// Tells such a value, and others read it.
inline constexpr Harmless finalValue = Harmless::finalValue;
// Reads what these and deeds change. An answer that one of them has overtaken may be from before it: it is
// asked for again.
inline constexpr Harmless upToDate = Harmless::upToDate;

// What it means that no answer came: no reply, an error page, or one that can't be read. Nobody knows then
// whether the server has done what it was asked.
class Silence {
public:
    // Hears whether the request has arrived; nothing when nobody can tell now.
    using Verdict = std::function<void(std::optional<bool>)>;
    // Put once the game has taken a record after the silence. `record` is its text.
    using Question = std::function<void(const std::string& record, const Verdict&)>;

    // Nothing: it is a failure like any.
    Silence(Harmless kind) : m_kind(kind) {}
    // The request changes the player. Whether it has arrived shows in a value of the player's record, which
    // is looked at before sending and again in a record that is asked for after the silence.
    template <std::invocable Look, class HasChanged = std::not_equal_to<>>
    Silence(Look look, HasChanged hasChanged = {})
        : m_watch([=] {
              return [=, before = look()](const std::string&, const Verdict& tell) {
                  tell(hasChanged(look(), before));
              };
          }) {}
    // No such value tells it, but this finds out.
    explicit Silence(Question question) : m_watch([question = std::move(question)] { return question; }) {}
    // The request reports the end of a battle, which waits until the server has it: also when the player goes
    // on without an answer, or the game ends. What this leaves open the request fills in.
    Silence(BattleReport battle) : m_battle(std::move(battle)) {}

    bool isHarmless() const { return !m_watch && !m_battle; }
    bool tellsNews() const { return m_kind == finalValue; }
    bool isUpToDate() const { return m_kind == upToDate; }
    const std::optional<BattleReport>& getBattle() const { return m_battle; }
    // Looks now, for the question of later.
    Question watch() const { return m_watch(); }

private:
    std::function<Question()> m_watch;
    std::optional<BattleReport> m_battle;
    Harmless m_kind = harmless;
};

}  // namespace Orvanta
