#include "engine/render/DrawList.h"

#include <bit>

#include "engine/render/GLProgramCache.h"
#include "engine/scene/Node.h"

namespace engine {
namespace {

// Whole numbers in the order of the floats.
std::uint32_t sortable(float z) {
    const auto bits = std::bit_cast<std::uint32_t>(z + 0.0f);  // -0 becomes 0
    return bits & 0x80000000u ? ~bits : bits | 0x80000000u;
}

}  // namespace

DrawList::DrawList() : m_normalProgram(GLProgramCache::instance().getNormal()) {}

void DrawList::clear() {
    m_items.clear();
    m_stencilItems.clear();
    m_vertexCount = 0;
    m_surfaces.clear();
    m_clips.clear();
    m_order.clear();
    m_names.clear();
    m_inStencil = false;
}

std::uint32_t DrawList::addSurface(const Material& material) {
    GLProgramState* program = material.program ? material.program.get() : m_normalProgram;
    if (m_surfaces.empty() || !m_surfaces.back().isSame(material.texture, program, material.blend))
        m_surfaces.push_back({material.texture, program, material.blend});
    return static_cast<std::uint32_t>(m_surfaces.size() - 1);
}

DrawList::WorldVertex* DrawList::addItem(const Node& node, std::uint32_t surface, int clip,
                                         std::size_t vertexCount, Shape shape) {
    const std::string& name = node.getName();
    const std::size_t firstVertex = m_vertexCount;
    m_vertexCount += vertexCount;
    if (m_vertexCount > m_vertices.size()) m_vertices.resize(2 * m_vertexCount);
    std::vector<Item>& items = m_inStencil ? m_stencilItems : m_items;
    items.push_back({static_cast<std::uint32_t>(firstVertex), static_cast<std::uint32_t>(vertexCount),
                     surface, clip, static_cast<std::uint32_t>(m_names.size()),
                     static_cast<std::uint32_t>(name.size()), node.getGlobalZOrder(), shape});
    m_names += name;
    return m_vertices.data() + firstVertex;
}

int DrawList::addClip(const Clip& clip) {
    m_clips.push_back(clip);
    return static_cast<int>(m_clips.size()) - 1;
}

void DrawList::beginStencil(Clip& clip) {
    m_inStencil = true;
    clip.firstItem = static_cast<std::uint32_t>(m_stencilItems.size());
}

void DrawList::endStencil(Clip& clip) {
    m_inStencil = false;
    clip.itemCount = static_cast<std::uint32_t>(m_stencilItems.size()) - clip.firstItem;
}

void DrawList::sort() {
    m_order.resize(m_items.size());
    for (std::size_t i = 0; i < m_items.size(); ++i)
        m_order[i] = std::uint64_t{sortable(m_items[i].globalZOrder)} << 32 | i;
    if (!std::is_sorted(m_order.begin(), m_order.end())) std::sort(m_order.begin(), m_order.end());
}

int DrawList::countClips(int index) const {
    int count = 0;
    for (; index != kNoClip; index = clip(index).parent) ++count;
    return count;
}

void DrawList::findBatches(std::vector<Batch>& batches) const {
    batches.clear();
    for (std::size_t place = 0; place < size(); ++place) {
        const Item& item = itemAt(place);
        if (!batches.empty()) {
            Batch& last = batches.back();
            if (last.clip == item.clip && last.shape == item.shape &&
                (last.surface == item.surface || surface(last.surface) == surface(item.surface))) {
                ++last.itemCount;
                continue;
            }
        }
        batches.push_back({item.surface, item.clip, item.shape, place, 1});
    }
}

}  // namespace engine
