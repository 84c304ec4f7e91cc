#pragma once

#include <functional>
#include <string>

namespace engine {

// Saves the next drawn frame into the writable directory and answers in a later turn. A task posted to the
// main thread in the same tick runs after the capture.
void captureScreen(const std::string& file, std::function<void(bool ok, const std::string& path)> done);

// Whether a frame is to be saved.
bool isCaptureWanted();
// The director's step after the picture.
void serveCaptures();

}  // namespace engine
