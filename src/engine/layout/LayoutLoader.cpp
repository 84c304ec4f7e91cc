#include "engine/layout/LayoutLoader.h"

#include <optional>

#include "engine/base/Missing.h"
#include "engine/layout/LayoutDocument.h"
#include "engine/layout/LayoutElements.h"
#include "engine/layout/LayoutReaderRegistry.h"
#include "engine/layout/NodeReader.h"
#include "engine/render/SpriteFrameCache.h"
#include "engine/scene/Node.h"

namespace engine::layout_loader {

namespace {

using Element = LayoutDocument::Element;

std::function<void(const std::string&)> s_buildListener;

// Nothing for an element that has no place for it.
std::optional<LayoutOptions> withCaption(const LayoutOptions& options, const std::string& caption) {
    const auto custom = options.getAttributes().find("custom");
    const std::size_t place =
        custom == options.getAttributes().end() ? std::string::npos : custom->second.find("{}");
    if (place == std::string::npos) return std::nullopt;
    auto attributes = options.getAttributes();
    attributes["custom"].replace(place, 2, caption);
    return LayoutOptions(options.getElement(), std::move(attributes));
}

// One call of `load`, with the files that are being built, outermost first.
class Builder {
public:
    explicit Builder(const Hook& hook) : m_hook(hook) {}

    // `place` is the element that embeds the file.
    Node* buildFile(const std::string& file, const LayoutOptions* place = nullptr) {
        if (std::find(m_files.begin(), m_files.end(), file) != m_files.end()) {
            reportMissing("layout " + file + ": contains itself");
            return nullptr;
        }
        if (s_buildListener) s_buildListener(file);
        std::string problem;
        const auto document = LayoutDocument::get(file, problem);
        if (!document) {
            reportBroken("layout " + problem);
            return nullptr;
        }
        m_files.push_back(file);
        const Element& root = document->root;
        Node* node = place ? build(root, root.options.embeddedBy(*place), place->getCustom())
                           : build(root, root.options, "");
        m_files.pop_back();
        return node;
    }

private:
    // `caption` is the custom text of the element that embeds the file.
    Node* build(const Element& element, const LayoutOptions& options, const std::string& caption) {
        if (options.getElement() == "file") {
            Node* root = buildFile(options.getText("src"), &options);
            if (root) addChildren(*root, element, caption);
            return root;
        }
        Node* node = create(element, options);
        if (!node) {
            report(element, "left out");
            return nullptr;
        }
        node->setCascadeColorEnabled(true);
        node->setCascadeOpacityEnabled(true);
        addChildren(*node, element, caption);
        if (m_hook) m_hook(node);
        return node;
    }

    void addChildren(Node& node, const Element& element, const std::string& caption) {
        for (const Element& child : element.children) {
            const std::optional<LayoutOptions> filled = withCaption(child.options, caption);
            if (Node* built = build(child, filled ? *filled : child.options, caption))
                node.addChild(built, built->getLocalZOrder());
        }
    }

    Node* create(const Element& element, const LayoutOptions& options) {
        if (options.has("sheet")) SpriteFrameCache::instance().addSheet(options.getText("sheet"));
        if (options.has("class")) {
            const std::string name = options.getText("class") + "Reader";
            const RefPtr<NodeReader> reader = LayoutReaderRegistry::instance().make(name);
            if (reader) return reader->createNode(options);
            report(element, "has no " + name);
        }
        if (!findLayoutElement(options.getElement())) report(element, "is of no known kind");
        return m_stock->createNode(options);
    }

    void report(const Element& element, const std::string& what) const {
        reportMissing("layout " + m_files.back() + ":" + std::to_string(element.line) + ": " +
                      element.options.getElement() + " \"" + element.options.getName() + "\" " + what);
    }

    const Hook& m_hook;
    std::vector<std::string> m_files;
    RefPtr<NodeReader> m_stock = adopt(new NodeReader);
};

void scanFile(const std::string& file, LayoutFilesInfo& info, std::set<std::string>& seen);

void scanElement(const Element& element, LayoutFilesInfo& info, std::set<std::string>& seen) {
    const LayoutOptions& options = element.options;
    const std::string& kind = options.getElement();
    if (options.has("sheet")) {
        info.sheets.insert(options.getText("sheet"));
    } else if ((kind == "sprite" || kind == "image") && !options.getText("pic").empty()) {
        info.pictures.insert(options.getText("pic"));
    }
    if (kind == "armature") info.armatures.insert(options.getText("file"));
    if (kind == "file") scanFile(options.getText("src"), info, seen);
    for (const Element& child : element.children) scanElement(child, info, seen);
}

void scanFile(const std::string& file, LayoutFilesInfo& info, std::set<std::string>& seen) {
    if (!file.ends_with("csb") || !seen.insert(file).second) return;
    std::string problem;
    if (const auto document = LayoutDocument::get(file, problem)) scanElement(document->root, info, seen);
}

}  // namespace

Node* load(const std::string& file, const Hook& hook) {
    return Builder(hook).buildFile(file);
}

void scan(const std::string& file, LayoutFilesInfo& info) {
    std::set<std::string> seen;
    scanFile(file, info, seen);
}

void clearCache() {
    LayoutDocument::clearCache();
}

void setBuildListener(std::function<void(const std::string&)> listener) {
    s_buildListener = std::move(listener);
}

}  // namespace engine::layout_loader
