#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

struct StageListInfo;

// Answers a tap on a locked stage: shows the last one that is open, and leads to its chapter.
class LastStageHint : public ModuleUI {
public:
    struct Target {
        // Null when no stage is open.
        const StageListInfo* stage = nullptr;
        int chapter = 0;
    };
    using Lead = std::function<void(int chapter)>;

    static Target findLastOpenStage();

    // Null when no stage is open.
    static LastStageHint* create(int tappedNumber, const Lead& lead) {
        return createObject<LastStageHint>(tappedNumber, lead);
    }
    using ModuleUI::init;
    bool init(int tappedNumber, const Lead& lead);

private:
    // False when another window lies above.
    bool close();
};

}  // namespace Orvanta
