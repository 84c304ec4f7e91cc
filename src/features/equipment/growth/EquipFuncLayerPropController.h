#pragma once

#include <array>
#include <string>

namespace engine {
class Armature;
}

namespace Orvanta {

class EquipData;
class OrvantaRichLabel;

// Compares a piece with what the next step makes of it: its power and its first two attributes.
class EquipFuncLayerPropController {
public:
    void startup(Node* root);
    // The title stands in for the lines when there is nothing to compare.
    void showTitleText(bool show);
    void refreshLines(const EquipData& current, const EquipData& next, bool playsEffect);
    void refreshLine(int index, const std::string& name, int current, int next);
    void playLineEffect();

private:
    struct Line {
        Armature* light = nullptr;
        OrvantaRichLabel* label = nullptr;
    };

    Node* m_root = nullptr;
    Node* m_title = nullptr;
    std::array<Line, 3> m_lines;
};

}  // namespace Orvanta
