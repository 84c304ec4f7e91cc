/*
 * Resolves names through the shared cache, whose constructor registers the normal program first,
 * so there is a fallback from the first lookup on.
 */
#include "engine/render/GLProgramState.h"

#include "engine/base/Log.h"
#include "engine/render/GLProgramCache.h"

namespace engine {

GLProgramState* GLProgramState::getOrCreate(const std::string& name) {
    GLProgramCache& cache = GLProgramCache::instance();
    if (GLProgramState* known = cache.get(name)) return known;
    log("No shader program: " + name);
    return cache.getNormal();
}

}  // namespace engine
