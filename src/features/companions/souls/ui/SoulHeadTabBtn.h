#pragma once

#include <functional>
#include <string>

#include "engine/ui/LayoutPanel.h"

namespace engine {
class Armature;
}  // namespace engine

namespace Orvanta {

class OrvantaRichLabel;

// One soul in the window's list.
class SoulHeadTabBtn : public LayoutPanel {
public:
    static SoulHeadTabBtn* create() { return createObject<SoulHeadTabBtn>(); }

    bool init() override;

    void showSelect(bool isSelected);
    void setCallback(std::function<void()> callback) { m_callback = std::move(callback); }
    void setNameLabel(const std::string& name);
    void setSoulId(int soulId) { m_soulId = soulId; }
    int getSoulId() const { return m_soulId; }

private:
    std::function<void()> m_callback;
    // A layout may lack these two.
    Armature* m_selection = nullptr;
    OrvantaRichLabel* m_nameLabel = nullptr;
    int m_soulId = 0;
};

}  // namespace Orvanta
