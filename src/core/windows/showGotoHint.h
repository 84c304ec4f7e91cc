#pragma once

namespace Orvanta {

class ModuleUI;

// A hint with the buttons "closeBtn" and "fight-btn". The second one runs `go` while the hint is still open
// and on top. A tip goes into the rich label "tipLabel". Null when the layout is missing.
ModuleUI* showGotoHint(const std::string& layoutFile, const std::string& tip,
                       const std::function<void()>& go);

}  // namespace Orvanta
