/*
 * Checks a layout file against the known elements and gathers the problems as texts, going on
 * after each. `check` gets the parsed tree from `LayoutDocument`, and a `Checker` walks it from
 * the root down. What an element may hold comes from `findLayoutElement`, so a new attribute has
 * to be listed there to be accepted. Values are then tested for their numbers, files and frames.
 * An empty result means that nothing was found.
 */
#include <set>
#include <sstream>

#include "engine/io/FileUtils.h"
#include "engine/layout/LayoutDocument.h"
#include "engine/layout/LayoutElements.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/layout/LayoutReaderRegistry.h"
#include "engine/render/SpriteFrameCache.h"

namespace engine::layout_loader {

namespace {

constexpr const char* kCommonAttributes =
    "name class custom tag pos scale skew anchor z size opacity color visible touch";

// The added spaces make only whole words match: "size" isn't found in "fontSize".
bool isListed(const std::string& word, const std::string& list) {
    return (' ' + list + ' ').find(' ' + word + ' ') != std::string::npos;
}

// How many numbers an attribute needs; 0 for texts.
std::size_t numbersOf(const std::string& attribute) {
    if (isListed(attribute, "pos scale skew anchor size area inner")) return 2;
    if (isListed(attribute, "color back")) return 3;  // or 4, with alpha
    if (attribute == "caps") return 4;
    return isListed(attribute, "tag z opacity fontSize halign valign percent max margin gravity") ? 1 : 0;
}

// Wants exactly `count` numbers with a comma right after each but the last. For two, "10,20"
// passes, while "10" lacks one and "10,20,30" leaves ",30" over. Blanks at the end are allowed.
bool holdsNumbers(const std::string& text, std::size_t count) {
    std::istringstream numbers(text);
    for (std::size_t i = 0; i < count; ++i) {
        float number = 0;
        if ((i > 0 && numbers.get() != ',') || !(numbers >> number)) return false;
    }
    return (numbers >> std::ws).eof();
}

class Checker {
public:
    explicit Checker(std::string file) : m_file(std::move(file)) {}

    void check(const LayoutDocument::Element& element) {
        m_line = element.line;
        const LayoutOptions& options = element.options;
        const std::string& kind = options.getElement();
        const LayoutElement* known = findLayoutElement(kind);
        // "file" isn't in the table of elements and has its own attributes, "src pic".
        if (!known && kind != "file") complain("unknown element " + kind);
        const std::string own = known ? known->attributes : "src pic";
        for (const auto& [name, value] : options.getAttributes()) {
            if (!isListed(name, kCommonAttributes) && !isListed(name, own))
                complain(kind + " has no attribute " + name);
            else
                checkValue(options, name, value);
        }
        // Names must differ among the children of one element; the same name may stand elsewhere
        // in the tree.
        std::set<std::string> names;
        for (const auto& child : element.children) {
            check(child);
            const std::string name = child.options.getName();
            // Set again, because checking the child may have left the line of an element deeper in
            // it.
            m_line = child.line;
            if (!name.empty() && !names.insert(name).second) complain("a second " + name);
        }
    }

    std::vector<std::string> takeProblems() { return std::move(m_problems); }

private:
    void checkValue(const LayoutOptions& options, const std::string& name, const std::string& value) {
        if (name == "class" && !LayoutReaderRegistry::instance().has(value + "Reader"))
            complain("unknown class " + value);
        const std::size_t numbers = numbersOf(name);
        // A color passes with three numbers or four: "255,0,0" and "255,0,0,128" are both right,
        // "255,0" is not.
        if (numbers > 0 && !holdsNumbers(value, numbers) && (numbers != 3 || !holdsNumbers(value, 4)))
            complain(name + " needs " + std::to_string(numbers) + " numbers, not " + value);
        // Beside a sheet, the picture is the name of a frame in it and not a file.
        if (name == "pic" && options.has("sheet")) return checkFrame(options.getText("sheet"), value);
        if (isListed(name, "pic pressed disabled mark sheet file src") && !value.empty() &&
            !FileUtils::instance().fileExists(value))
            complain("missing file " + value);
    }

    void checkFrame(const std::string& sheet, const std::string& frame) {
        // The sheet is added to the shared cache before the frame is looked for, and it isn't
        // taken out afterwards.
        SpriteFrameCache::instance().addSheet(sheet);
        if (!SpriteFrameCache::instance().hasFrame(frame)) complain("no frame " + frame + " in " + sheet);
    }

    void complain(const std::string& what) {
        m_problems.push_back(m_file + ":" + std::to_string(m_line) + ": " + what);
    }

    std::string m_file;
    int m_line = 0;
    std::vector<std::string> m_problems;
};

}  // namespace

std::vector<std::string> check(const std::string& file) {
    std::string problem;
    const auto document = LayoutDocument::get(file, problem);
    if (!document) return {problem};
    Checker checker(file);
    checker.check(document->root);
    return checker.takeProblems();
}

}  // namespace engine::layout_loader
