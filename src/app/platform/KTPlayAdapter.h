/*
 * Offers static calls alone, so callers need no instance; login takes a callback with a bool.
 */
#pragma once

#include <functional>
#include <string>

namespace Orvanta {

// The players' community.
class KTPlayAdapter {
public:
    static void setHasShequBtn(bool isShown);
    static void loginWithGameUser(const std::string& userId, const std::function<void(bool)>& done);
};

}  // namespace Orvanta
