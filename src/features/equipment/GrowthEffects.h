#pragma once

#include <functional>

namespace engine {
class Armature;
}

namespace Orvanta {

inline constexpr char kGrowthEffectFile[] = "UI/DhammaUI/Xf_Zb.ExportJson";

// A slot's box has got its content: it lights up and swells.
void playFillEffect(Node& box, int slot, float baseScale);
// A used material flies from its slot into what it feeds. `arrived` may be empty.
void flyMaterial(Armature& material, const Node& slot, const Node& target, std::function<void()> arrived);
// Swells to the factor and comes back to the base scale. The steps may be empty.
struct Pulse {
    float factor;
    float outSeconds = 0.13f;
    float backSeconds = 0.1f;
    float baseScale = 1;
    std::function<void()> atPeak = nullptr;
    std::function<void()> atEnd = nullptr;
};
void playPulse(Node& node, const Pulse& pulse);

}  // namespace Orvanta
