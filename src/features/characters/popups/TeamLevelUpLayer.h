#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class Armature;
}

namespace Orvanta {

// Celebrates a new team level: battle power, level and energy, before and after. A touch closes it.
class TeamLevelUpLayer : public ModuleUI {
public:
    struct Params {
        int infoBefore = 0;
        int infoAfter = 0;
        int levelBefore = 0;
        int levelAfter = 0;
        int energyBefore = 0;
        int energyAfter = 0;
    };

    static TeamLevelUpLayer* create(const Params& params, const std::function<void()>& onClose) {
        return createObject<TeamLevelUpLayer>(params, onClose);
    }
    using ModuleUI::init;
    bool init(const Params& params, const std::function<void()>& onClose);

    void showTitleSpr(bool isShown);
    void setTitleSprScale(float scale);
    void visitAllTitleSpr(const std::function<void(Node*)>& visit);

private:
    struct Row {
        Node* node = nullptr;
        Node* title = nullptr;
        Armature* light = nullptr;
        // The two numbers and the arrow between them.
        std::array<Node*, 3> values{};
    };

    Row bindRow(const std::string& name, int before, int after) const;
    void showTitles();
    void showValues();
    void close();

    std::array<Row, 3> m_rows;
    Node* m_infoLabel = nullptr;
    std::function<void()> m_onClose;
    bool m_mayClose = false;
};

}  // namespace Orvanta
