#pragma once

#include <functional>
#include <map>
#include <string>

namespace engine {

class NodeReader;

// Makers of readers by name; an element of class N is built by "NReader".
class LayoutReaderRegistry {
public:
    using Maker = std::function<NodeReader*()>;
    static LayoutReaderRegistry& instance();

    void add(const std::string& name, Maker maker) { m_makers[name] = std::move(maker); }
    bool has(const std::string& name) const { return m_makers.count(name) > 0; }
    // Null when unknown. Whoever made the reader owns it.
    NodeReader* make(const std::string& name) const;

private:
    std::map<std::string, Maker> m_makers;
};

}  // namespace engine
