#pragma once

namespace Orvanta {

class GuideHelper;

// From so many won stages on the hard chapters are open.
int stagesBeforeHardChapters();
// Starts the tutorial's dramas that are due on the map; they point through this helper.
void showChapterGuides(GuideHelper& guide);

}  // namespace Orvanta
