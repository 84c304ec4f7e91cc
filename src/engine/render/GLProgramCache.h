#pragma once

#include <string>

#include "engine/base/RefMap.h"
#include "engine/render/GLProgramState.h"

namespace engine {

// Maps names to shader programs. A fragment source finds these declared: `v_color`, `v_uv`, `v_added` and
// `u_texture`; its colours are not multiplied by alpha.
class GLProgramCache {
public:
    static constexpr const char* kNormal = "ShaderPositionTextureColor_noMVP";

    static GLProgramCache& instance();

    // Built from the built-in vertex source and the given fragment source.
    void add(const std::string& name, const std::string& fragmentSource);
    // The built-in grey-scale look, registered by the game under its own name.
    void addGrayScale(const std::string& name);
    // Null when unknown.
    GLProgramState* get(const std::string& name) const { return m_programs.at(name); }
    GLProgramState* getNormal() const { return m_normal; }

private:
    GLProgramCache();

    RefMap<std::string, GLProgramState> m_programs;
    RefPtr<GLProgramState> m_normal;
};

}  // namespace engine
