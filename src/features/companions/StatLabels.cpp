/*
 * Binds four labels by name below a parent path and writes a signed number into each, in the same
 * stat order. Binding must have filled the pointers before show() uses them.
 */
#include "features/companions/StatLabels.h"

#include "engine/text/Label.h"

namespace Orvanta {

ChildBinding StatLabels::bindUnder(const std::string& path) {
    return [this, path](const ChildBinder& children) {
        for (std::size_t stat = 0; const char* name : {"atk", "def", "hp", "skill"})
            children(&m_labels[stat++], path + name);
    };
}

void StatLabels::show(const BaseAdds& values, const std::string& sign) const {
    for (std::size_t stat = 0; stat < values.size(); ++stat)
        m_labels[stat]->setString(sign + std::to_string(values[stat]));
}

}  // namespace Orvanta
