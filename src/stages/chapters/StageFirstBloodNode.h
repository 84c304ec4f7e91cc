#pragma once

#include <string>
#include <vector>

namespace engine {
class Armature;
class Button;
}  // namespace engine

namespace Orvanta {

// What a stage gives for its first clear, above its place on the map. After the clear a tap claims it.
class StageFirstBloodNode : public Node {
public:
    static StageFirstBloodNode* create() { return createObject<StageFirstBloodNode>(); }
    bool init() override;

    // The first two show.
    void setRewards(const std::vector<std::string>& rewards);
    void setStage(const std::string& stageName);

private:
    void claim(const std::string& stageName);

    Armature* m_armature = nullptr;
    Button* m_tapButton = nullptr;
};

}  // namespace Orvanta
