#include "journeys/support/Journey.h"

namespace Orvanta {
namespace {

// All windows are tried by tests/journeys/try-missing-children.
TEST_F(Veteran, WindowsBearLayoutsThatLackAChild) {
    tryWithoutEachChild([this] {
        tap("setBtn");
        tap("close-btn");
        tap("mailBtn");
    });
}

}  // namespace
}  // namespace Orvanta
