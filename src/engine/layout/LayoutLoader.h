#pragma once

#include <functional>
#include <string>
#include <vector>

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
// What the file's author should mend, each as "FILE:LINE: ...": unknown elements, attributes and classes, and
// missing files. Embedded layouts are checked by themselves.
std::vector<std::string> check(const std::string& file);
// Forgets parsed documents.
void clearCache();
// Tests hear of each file before it is built, embedded ones, too; null ends that.
void setBuildListener(std::function<void(const std::string& file)> listener);

}  // namespace layout_loader
}  // namespace engine
