#pragma once

#include <array>
#include <string>

#include "core/layout/ChildBinder.h"
#include "features/characters/BaseAdds.h"

namespace engine {
class Label;
}  // namespace engine

namespace Orvanta {

// The labels "atk", "def", "hp" and "skill" of what pets, gems or artifacts add.
class StatLabels {
public:
    // The path of their parent ends with a slash; empty for the layout's root.
    ChildBinding bindUnder(const std::string& path);

    void show(const BaseAdds& values, const std::string& sign = "+") const;
    Label* get(std::size_t stat) const { return m_labels[stat]; }

private:
    std::array<Label*, 4> m_labels{};
};

}  // namespace Orvanta
