#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// A drama's question with two answers, across the bottom of the screen. It is no window of the stack.
class ChooseUI : public ModuleUI {
public:
    static constexpr const char* kNodeName = "dramaQuestion";

    static ChooseUI* create(const std::string& question, const std::vector<std::string>& options) {
        return createObject<ChooseUI>(question, options);
    }
    using ModuleUI::init;
    // With fewer than two answers nothing shows, and the first is chosen.
    bool init(const std::string& question, const std::vector<std::string>& options);

private:
    void addAnswers(const std::string& first, const std::string& second);
    void makeChoosable(Node& answer, int index);
    void chooseFirstSoon();
    void choose(int index);
};

}  // namespace Orvanta
