#pragma once

#include <string>

#include "engine/base/RefMap.h"
#include "engine/render/GLProgramState.h"

namespace engine {

// Maps names to shader programs. A fragment source gets `v_color`, `v_uv`, `u_texture` and `v_added`.
class GLProgramCache {
public:
    static constexpr const char* kNormal = "ShaderPositionTextureColor_noMVP";

    static GLProgramCache& instance();

    // Built from the built-in vertex source and the given fragment source.
    void add(const std::string& name, const std::string& fragmentSource);
    // The built-in grey-scale look, registered by the game under its own name.
    void addGrayScale(const std::string& name);
    // Null when unknown.
    GLProgramState* get(const std::string& name) const;

private:
    GLProgramCache();
    RefMap<std::string, GLProgramState> m_programs;
};

}  // namespace engine
