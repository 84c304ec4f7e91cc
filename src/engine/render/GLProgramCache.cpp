/*
 * Registers fragment sources under names. Nothing is compiled here: a state only carries its
 * source, from which a GLProgram can be built.
 */
#include "engine/render/GLProgramCache.h"

namespace engine {
namespace {

// The added alpha is scaled by the texel's, so clear parts of a picture gain no opacity.
constexpr const char* kNormalSource = R"(
void main() {
    vec4 texel = texture2D(u_texture, v_uv);
    gl_FragColor = texel * v_color + vec4(v_added.rgb, v_added.a * texel.a);
}
)";

// The weights add up to 1, so white stays white; v_added has no effect here.
constexpr const char* kGrayScaleSource = R"(
void main() {
    vec4 color = texture2D(u_texture, v_uv) * v_color;
    gl_FragColor = vec4(vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), color.a);
}
)";

}  // namespace

GLProgramCache& GLProgramCache::instance() {
    static auto* cache = new GLProgramCache;  // nodes that live until the exit still hold its programs
    return *cache;
}

GLProgramCache::GLProgramCache() {
    add(kNormal, kNormalSource);
    m_normal = get(kNormal);
}

void GLProgramCache::add(const std::string& name, const std::string& fragmentSource) {
    m_programs.insert(name, adopt(new GLProgramState(name, fragmentSource)));
}

void GLProgramCache::addGrayScale(const std::string& name) {
    add(name, kGrayScaleSource);
}

}  // namespace engine
