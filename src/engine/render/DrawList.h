#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Renderer.h"

namespace engine {

// What one picture consists of, as flat data without nodes: it can be drawn again when they are gone. Its
// memory is kept from frame to frame.
class DrawList {
public:
    static constexpr int kNoClip = -1;

    struct WorldVertex {
        Vec2 position;
        Vec2 uv;
        Color4B color;
        Color4B added;
    };
    struct Surface {
        RefPtr<Texture> texture;
        RefPtr<GLProgramState> program;
        Blend blend;

        bool isSame(const Texture* otherTexture, const GLProgramState* otherProgram, Blend otherBlend) const {
            return texture == otherTexture && program == otherProgram && blend == otherBlend;
        }
        bool operator==(const Surface& o) const { return isSame(o.texture, o.program, o.blend); }
    };
    enum class Shape : std::uint8_t { quads, triangles };
    struct Item {
        std::uint32_t firstVertex;
        std::uint32_t vertexCount;
        std::uint32_t surface;
        std::int32_t clip;
        std::uint32_t nameStart;
        std::uint32_t nameLength;
        float globalZOrder;
        Shape shape;
    };
    // An area that limits what is drawn: a rectangle, or the pixels of stencil items.
    struct Clip {
        int parent;
        bool isStencil;
        bool inverted;
        float alphaThreshold;
        Vec2 corners[4];                     // of a rectangle
        std::uint32_t firstItem, itemCount;  // of a stencil
    };
    // Neighbours in drawing order that one draw call can show.
    struct Batch {
        std::uint32_t surface;
        std::int32_t clip;
        Shape shape;
        std::size_t firstItem, itemCount;  // in drawing order
    };

    DrawList();
    void clear();
    std::uint32_t addSurface(const Material& material);
    // Room for the vertices of a new item.
    WorldVertex* addItem(const Node& node, std::uint32_t surface, int clip, std::size_t vertexCount,
                         Shape shape);
    int addClip(const Clip& clip);
    // Items that are added between these two are the stencil of a clip.
    void beginStencil(Clip& clip);
    void endStencil(Clip& clip);
    bool isInStencil() const { return m_inStencil; }

    // By global z, equal values as added.
    void sort();
    std::size_t size() const { return m_order.size(); }
    const Item& itemAt(std::size_t place) const { return m_items[m_order[place] & 0xffffffffu]; }
    const std::vector<Item>& stencilItems() const { return m_stencilItems; }
    const Surface& surface(std::uint32_t index) const { return m_surfaces[index]; }
    const Clip& clip(int index) const { return m_clips[static_cast<std::size_t>(index)]; }
    const WorldVertex* vertices(const Item& item) const { return m_vertices.data() + item.firstVertex; }
    std::string_view nodeName(const Item& item) const {
        return std::string_view(m_names).substr(item.nameStart, item.nameLength);
    }
    int countClips(int clip) const;
    void findBatches(std::vector<Batch>& batches) const;

private:
    std::vector<Item> m_items;
    std::vector<Item> m_stencilItems;
    std::vector<WorldVertex> m_vertices;  // grows only; the first m_vertexCount count
    std::size_t m_vertexCount = 0;
    std::vector<Surface> m_surfaces;
    std::vector<Clip> m_clips;
    std::vector<std::uint64_t> m_order;  // z in the upper half, place of adding in the lower one
    std::string m_names;
    GLProgramState* m_normalProgram;
    bool m_inStencil = false;
};

}  // namespace engine
