#pragma once

namespace engine {
class Armature;
class Label;
class TextNode;
}  // namespace engine

namespace Orvanta {

class OrvantaRichLabel;
struct CharPropsData;

// What a formation gives: four values with their power, and a percentage for each colour's lines. A number
// that has risen draws the eye.
class PolicyBonusPanel {
public:
    explicit PolicyBonusPanel(Node& root);

    void showBonuses(const CharPropsData& bonuses);
    // Red, yellow, blue, green.
    void showLineCounts(const std::array<int, 4>& counts);
    // The next numbers are no rise.
    void forgetShownNumbers();

private:
    static constexpr int kNotShown = -1;

    struct Stat {
        OrvantaRichLabel* label = nullptr;
        Armature* riseEffect = nullptr;
        int shown = kNotShown;
    };
    struct Color {
        Label* countLabel = nullptr;
        Label* bonusLabel = nullptr;
        int shown = kNotShown;
    };

    // Takes the new number; true when it is a rise.
    static bool takeNumber(int& shown, int number);

    std::array<Stat, 4> m_stats;
    std::array<Color, 4> m_colors;
    OrvantaRichLabel* m_powerLabel = nullptr;
};

}  // namespace Orvanta
