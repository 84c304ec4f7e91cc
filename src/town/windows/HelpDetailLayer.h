#pragma once

#include "town/windows/LongTextWindow.h"

namespace Orvanta {

// The rules of a feature. A tap beside the text closes it.
class HelpDetailLayer : public LongTextWindow {
public:
    static HelpDetailLayer* persent(const std::string& text) { return show<HelpDetailLayer>(text); }
    // The server's text for the file wins over the packaged one.
    static HelpDetailLayer* presentByFile(const std::string& path);
    static HelpDetailLayer* create() { return createObject<HelpDetailLayer>(); }
    bool init() override;
    void loadText(const std::string& text) override;
};

}  // namespace Orvanta
