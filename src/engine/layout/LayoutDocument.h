#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/layout/LayoutOptions.h"

namespace engine {

// One parsed layout file; unchanging, so that any thread may read it.
struct LayoutDocument {
    struct Element {
        LayoutOptions options;
        std::vector<Element> children;
        int line;
    };
    Element root;

    // From the cache, else from the file; failures are not kept. Null, with the reason in `problem`, when the
    // file is missing or no layout. Any thread.
    static std::shared_ptr<const LayoutDocument> get(const std::string& file, std::string& problem);
    static void clearCache();
};

}  // namespace engine
