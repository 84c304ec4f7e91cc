#include "engine/platform/HeadlessView.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>

#include "engine/director/Director.h"

namespace engine {
namespace {

EGLDisplay openDisplay() {
#ifdef EGL_PLATFORM_SURFACELESS_MESA
    const char* extensions = eglQueryString(EGL_NO_DISPLAY, EGL_EXTENSIONS);
    if (extensions &&
        std::string_view(extensions).find("EGL_MESA_platform_surfaceless") != std::string_view::npos)
        return eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, nullptr, nullptr);
#endif
    return eglGetDisplay(EGL_DEFAULT_DISPLAY);
}

}  // namespace

std::unique_ptr<HeadlessView> HeadlessView::open(const ContextAttributes& attributes) {
    std::unique_ptr<HeadlessView> view(new HeadlessView);
    if (!view->openContext(attributes)) return nullptr;
    return view;
}

bool HeadlessView::openContext(const ContextAttributes& attributes) {
    m_size = Director::instance().getWinSize();
    m_display = openDisplay();
    if (m_display == EGL_NO_DISPLAY || !eglInitialize(m_display, nullptr, nullptr)) return false;

    const EGLint wanted[] = {EGL_SURFACE_TYPE, EGL_PBUFFER_BIT,  EGL_RENDERABLE_TYPE, EGL_OPENGL_ES2_BIT,
                             EGL_RED_SIZE,     attributes.red,   EGL_GREEN_SIZE,      attributes.green,
                             EGL_BLUE_SIZE,    attributes.blue,  EGL_ALPHA_SIZE,      attributes.alpha,
                             EGL_DEPTH_SIZE,   attributes.depth, EGL_STENCIL_SIZE,    attributes.stencil,
                             EGL_NONE};
    EGLConfig config = nullptr;
    EGLint count = 0;
    if (!eglChooseConfig(m_display, wanted, &config, 1, &count) || count == 0) return false;

    const EGLint size[] = {EGL_WIDTH, static_cast<EGLint>(m_size.width), EGL_HEIGHT,
                           static_cast<EGLint>(m_size.height), EGL_NONE};
    const EGLint version[] = {EGL_CONTEXT_CLIENT_VERSION, 2, EGL_NONE};
    eglBindAPI(EGL_OPENGL_ES_API);
    m_surface = eglCreatePbufferSurface(m_display, config, size);
    m_context = eglCreateContext(m_display, config, EGL_NO_CONTEXT, version);
    return eglMakeCurrent(m_display, m_surface, m_surface, m_context);
}

HeadlessView::~HeadlessView() {
    if (!m_display) return;
    eglMakeCurrent(m_display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
    if (m_context) eglDestroyContext(m_display, m_context);
    if (m_surface) eglDestroySurface(m_display, m_surface);
    // The display stays: the next view gets the same one.
}

void HeadlessView::makeCurrent() {
    eglMakeCurrent(m_display, m_surface, m_surface, m_context);
}

void HeadlessView::swap() {
    eglSwapBuffers(m_display, m_surface);
}

}  // namespace engine
