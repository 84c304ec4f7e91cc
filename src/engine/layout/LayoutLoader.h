#pragma once

#include <functional>
#include <string>

#include "engine/layout/LayoutFilesInfo.h"

namespace engine {

class Node;

// Builds node trees from layout files.
namespace layout_loader {

using Hook = std::function<void(Node*)>;

// A new autoreleased tree each time; null, with a log line, when the file is missing or no layout. The hook
// is called for each complete node, children before parents.
Node* load(const std::string& file, const Hook& hook = nullptr);
// Adds what the file and its embedded layouts need. Only names ending in "csb". Any thread.
void scan(const std::string& file, LayoutFilesInfo& info);
// Forgets parsed documents.
void clearCache();

}  // namespace layout_loader
}  // namespace engine
