/*
 * Builds a GL program from the shared vertex source and a fragment source that gets a common head.
 * A failed link leaves the name 0, which isUsable reports, so ask that before use. Uniform values
 * go to the program in use, so `use` must come before setAlphaThreshold.
 */
#include "engine/render/GLProgram.h"

#include <GLES2/gl2.h>

#include "engine/base/Log.h"

namespace engine {
namespace {

// Maps the area to GL's range of -1 to 1: in an area of 800 by 600, the point (0, 0) becomes (-1,
// -1) and (400, 300) becomes (0, 0).
constexpr const char* kVertexSource = R"(
attribute vec2 a_position;
attribute vec2 a_uv;
attribute vec4 a_color;
attribute vec4 a_added;
uniform vec2 u_area;
varying vec2 v_uv;
varying vec4 v_color;
varying vec4 v_added;
void main() {
    v_uv = a_uv;
    v_color = a_color;
    v_added = a_added;
    gl_Position = vec4(a_position / u_area * 2.0 - 1.0, 0.0, 1.0);
}
)";

// ES fragment shaders have no default precision for floats, so it must stand before the varyings,
// whose types must match the vertex source.
constexpr const char* kFragmentHead = R"(
precision mediump float;
varying vec2 v_uv;
varying vec4 v_color;
varying vec4 v_added;
uniform sampler2D u_texture;
)";

unsigned compile(unsigned kind, const std::string& source) {
    const unsigned shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    int compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    // A failure is only logged here; the link then fails too, and the constructor acts on that.
    if (!compiled) {
        char why[512] = "";
        glGetShaderInfoLog(shader, sizeof why, nullptr, why);
        log(std::string("Unusable shader: ") + why);
    }
    return shader;
}

}  // namespace

GLProgram::GLProgram(const std::string& fragmentSource) {
    const unsigned vertex = compile(GL_VERTEX_SHADER, kVertexSource);
    const unsigned fragment = compile(GL_FRAGMENT_SHADER, kFragmentHead + fragmentSource);
    m_name = glCreateProgram();
    glAttachShader(m_name, vertex);
    glAttachShader(m_name, fragment);
    // Locations take effect at the link, so they are bound before it. Fixed slots let one vertex
    // layout serve every program.
    glBindAttribLocation(m_name, position, "a_position");
    glBindAttribLocation(m_name, uv, "a_uv");
    glBindAttribLocation(m_name, color, "a_color");
    glBindAttribLocation(m_name, added, "a_added");
    glLinkProgram(m_name);
    // GL keeps an attached shader until its program goes, so the names can be given up now.
    glDeleteShader(vertex);
    glDeleteShader(fragment);

    int linked = 0;
    glGetProgramiv(m_name, GL_LINK_STATUS, &linked);
    if (!linked) {
        glDeleteProgram(m_name);
        m_name = 0;
        return;
    }
    m_area = glGetUniformLocation(m_name, "u_area");
    // Stays -1 when the source has no such uniform; GL ignores values set at -1.
    m_alphaThreshold = glGetUniformLocation(m_name, "u_alphaThreshold");
}

GLProgram::~GLProgram() {
    if (m_name && !m_context.isLost()) glDeleteProgram(m_name);
}

void GLProgram::use(const Size& area) const {
    glUseProgram(m_name);
    glUniform2f(m_area, area.width, area.height);
}

void GLProgram::setAlphaThreshold(float threshold) const {
    glUniform1f(m_alphaThreshold, threshold);
}

}  // namespace engine
