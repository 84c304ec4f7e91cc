#pragma once

#include <functional>
#include <string>

#include "core/layout/OVUIProtocol.h"
#include "core/layout/loadWidget.h"
#include "engine/ui/Widget.h"

namespace engine {
class CheckBox;
}  // namespace engine

namespace Orvanta {

// The head of a tab of `ActivityUIV3`.
class TabHeadItemNode : public Widget, public OVUIProtocol {
public:
    static TabHeadItemNode* create() { return createObject<TabHeadItemNode>(); }
    static TabHeadItemNode* createFromCSB(const std::string& file) {
        return loadWidget<TabHeadItemNode>(file);
    }
    void initAfterCSBLoaded() override;

    void setTitle(const std::string& title);
    // The chosen one can't be tapped again.
    void setChosen(bool isChosen);

    std::function<void()> m_clickCallback;

private:
    CheckBox* m_button = nullptr;
};

}  // namespace Orvanta
