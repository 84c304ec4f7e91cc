#pragma once

namespace Orvanta {

// A link to a stage.
struct StageDirectData {
    std::string icon;
    bool isHard = false;
    // Keys of texts.
    std::string uiName;
    std::string title;
    std::string stageId;
};

// The first stage that can drop the item, if there is one; its normal difficulty before its hard one.
std::vector<StageDirectData> findStageDirectDataByItemId(const std::string& itemId);

}  // namespace Orvanta
