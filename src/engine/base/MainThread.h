#pragma once

namespace engine {

// The main thread is the one that called this last; until then every thread passes.
void claimMainThread();
bool isMainThread();

}  // namespace engine
