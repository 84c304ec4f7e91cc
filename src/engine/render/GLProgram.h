#pragma once

#include <string>

#include "engine/base/Geometry.h"
#include "engine/render/GraphicsContext.h"

namespace engine {

// A compiled shader program. All of them share one vertex source and one set of attributes.
class GLProgram {
public:
    enum Attribute : unsigned { position, uv, color, added };

    explicit GLProgram(const std::string& fragmentSource);
    ~GLProgram();
    GLProgram(const GLProgram&) = delete;
    GLProgram& operator=(const GLProgram&) = delete;

    bool isUsable() const { return m_name != 0; }
    // For a drawing area of the given size, its origin at the lower left.
    void use(const Size& area) const;
    // For stencils: fragments of no more alpha are left out.
    void setAlphaThreshold(float threshold) const;

private:
    GraphicsContext m_context;
    unsigned m_name = 0;
    int m_area = -1;
    int m_alphaThreshold = -1;
};

}  // namespace engine
