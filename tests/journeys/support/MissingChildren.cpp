#include "journeys/support/MissingChildren.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <tinyxml.h>
#include <unistd.h>

#include <filesystem>
#include <optional>

#include "core/base/Singleton.h"
#include "engine/io/FileUtils.h"
#include "engine/layout/LayoutLoader.h"
#include "journeys/support/Journey.h"
#include "journeys/support/SeparateRuns.h"

namespace Orvanta {
namespace {

namespace fs = std::filesystem;

constexpr int kFramesOfRun = 60;
constexpr unsigned kMostSeconds = 60;
constexpr std::size_t kMostLog = 3000;

// All below the layout's root that have a name, with the outer ones first.
void collectNamed(TiXmlElement& parent, std::vector<TiXmlElement*>& named) {
    for (auto* child = parent.FirstChildElement(); child; child = child->NextSiblingElement()) {
        if (child->Attribute("name")) named.push_back(child);
        collectNamed(*child, named);
    }
}

struct Layout {
    explicit Layout(const std::string& file) {
        xml.Parse(FileUtils::instance().readFile(file).c_str(), nullptr, TIXML_ENCODING_UTF8);
        TiXmlElement* root = xml.RootElement() ? xml.RootElement()->FirstChildElement() : nullptr;
        if (root) collectNamed(*root, named);
    }

    TiXmlDocument xml;
    std::vector<TiXmlElement*> named;
};

void writeWithout(const std::string& file, int child) {
    Layout layout(file);
    TiXmlElement* element = layout.named.at(static_cast<std::size_t>(child));
    element->Parent()->RemoveChild(element);
    TiXmlPrinter printer;
    layout.xml.Accept(&printer);
    put(file, printer.Str());
}

}  // namespace

void MissingChildren::beginWhenAsked() {
    const char* folder = std::getenv("JOURNEY_MISSING_CHILDREN");
    if (!folder) return;
    m_folder = folder;
    fs::create_directories(m_folder);
    begin();
}

void MissingChildren::begin() {
    layout_loader::setBuildListener([this](const std::string& file) {
        if (!m_isSplitOff && m_tried.insert(file).second) tryLayout(file);
    });
}

void MissingChildren::end() {
    layout_loader::setBuildListener(nullptr);
    if (!m_isSplitOff) return;
    std::fflush(nullptr);
    _exit(0);
}

void MissingChildren::countFrame() {
    if (m_isSplitOff && --m_framesLeft == 0) end();
}

void MissingChildren::tryLayout(const std::string& file) {
    const Layout layout(file);
    std::optional<SeparateRuns> runs;
    // Answers whether this is the process that goes on so.
    const auto tryWithout = [&](const std::string& what) {
        const std::string name = file + " without " + what;
        if (!isNew(name)) return false;
        if (!runs) {
            m_endThreads();
            runs.emplace();
        }
        if (!split(*runs, name)) return false;
        layout_loader::clearCache();
        return true;
    };
    if (tryWithout("anything")) return put(file, "");
    for (int child = 0; const TiXmlElement* element : layout.named) {
        if (tryWithout(element->Attribute("name") + (" (" + std::to_string(child) + ")")))
            return writeWithout(file, child);
        ++child;
    }
}

bool MissingChildren::isNew(const std::string& name) {
    if (m_folder.empty()) return true;
    std::string mark = name;
    std::ranges::replace(mark, '/', '_');
    const int file = open((m_folder + "/" + mark).c_str(), O_CREAT | O_EXCL | O_WRONLY, 0644);
    if (file >= 0) close(file);
    return file >= 0;
}

bool MissingChildren::split(SeparateRuns& runs, const std::string& name) {
    if (runs.begin(kMostSeconds)) {
        // A layout may be built while a manager is: the lock knows its holder by the old process.
        new (&singletonLock()) std::recursive_mutex;
        m_isSplitOff = true;
        m_framesLeft = kFramesOfRun;
        return true;
    }
    const auto& [failure, log] = runs.getEnd();
    if (!failure.empty())
        ADD_FAILURE() << name << ": " << failure << "\n"
                      << log.substr(log.size() > kMostLog ? log.size() - kMostLog : 0);
    return false;
}

}  // namespace Orvanta
