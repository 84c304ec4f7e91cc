#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "config/FuncUIType.h"
#include "core/base/LockClick.h"
#include "engine/scene/Node.h"

namespace Orvanta {

class GuideHelper;

// Makes the buttons of a hub's layout work. They share one lock against hasty taps.
class ButtonRig {
public:
    static constexpr long kUsualLock = 800;

    struct GuideMark {
        const char* guideId;
        const char* widgetId;
    };
    struct Row {
        // From the layout's root.
        std::string path;
        std::function<void()> action;
        const char* dot = nullptr;
        Vec2 dotAnchor{1, 1};
        std::vector<GuideMark> guides;
        // False where the action ends the tutorial's step itself, once its window is there.
        bool endsGuideStep = true;
        // Shows its notice while it is locked.
        std::optional<FuncUIType> function;
        // 0 for none.
        long lockMilliseconds = kUsualLock;
        // When it is pressed.
        bool clicks = false;
        bool isOptional = false;
    };

    ButtonRig(Node& root, GuideHelper& guide, std::function<bool()> isEnabled)
        : m_root(root), m_guide(guide), m_isEnabled(std::move(isEnabled)) {}

    void wire(const std::vector<Row>& rows);

private:
    void press(const Row& row);

    Node& m_root;
    GuideHelper& m_guide;
    std::function<bool()> m_isEnabled;
    LockClick m_lock;
};

}  // namespace Orvanta
