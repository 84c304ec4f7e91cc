// Leaving a paused battle. The host is what the loading screen, where one comes, lies on.
#pragma once

namespace Orvanta {

// From the pause window with the goals.
void giveUpChapterStage(Node& host);
// From the simple one: each mode has its own way back. A coin stage asks first.
void giveUpSpecialStage(Node& host);

}  // namespace Orvanta
