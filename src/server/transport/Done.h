#pragma once

#include <functional>
#include <string>

namespace Orvanta {

// What a request calls back with: whether it succeeded, or the server's return code, and what it learned.
template <class... Values>
using Done = std::function<void(bool isOk, Values...)>;
template <class... Values>
using CodeDone = std::function<void(const std::string& code, Values...)>;
// The message is the body of a failed reply, and empty after a success.
template <class... Values>
using StatusDone = Done<const std::string& /*message*/, Values...>;

}  // namespace Orvanta
