#include "testing/package/TableCells.h"

#include <rapidjson/memorystream.h>
#include <rapidjson/reader.h>
#include <tinyxml.h>

#include <sstream>

#include "core/files/ResourceFiles.h"

namespace Orvanta {
namespace {

void visitXml(const TiXmlElement* element, const CellVisitor& visit) {
    for (; element; element = element->NextSiblingElement()) {
        const char* type = element->Attribute("type");
        for (const TiXmlAttribute* a = element->FirstAttribute(); a; a = a->Next())
            visit({element->ValueStr(), a->Name(), a->ValueStr(), element->Row(), type ? type : ""});
        visitXml(element->FirstChildElement(), visit);
    }
}

// Hands on each text, number and flag of a JSON file with the key before it.
class JsonCells : public rapidjson::BaseReaderHandler<rapidjson::UTF8<>, JsonCells> {
public:
    JsonCells(const std::string& text, const CellVisitor& visit)
        : m_text(text), m_visit(visit), m_stream(text.data(), text.size()), m_cell{"", "", "", 1} {
        rapidjson::Reader().Parse(m_stream, *this);
    }

    bool StartObject() {
        m_cell.type.clear();
        m_owners.push_back(m_cell.path);
        return true;
    }
    bool EndObject(rapidjson::SizeType) {
        m_cell.path = m_owners.back();
        m_owners.pop_back();
        return true;
    }
    bool Key(const char* name, rapidjson::SizeType length, bool) {
        m_cell.attribute.assign(name, length);
        m_cell.path = m_owners.back() + (m_owners.back().empty() ? "" : "/") + m_cell.attribute;
        return true;
    }
    bool String(const char* text, rapidjson::SizeType length, bool) {
        return visit(std::string(text, length));
    }
    bool Int(int number) { return visit(std::to_string(number)); }
    bool Uint(unsigned number) { return visit(std::to_string(number)); }
    bool Double(double number) { return visit(std::to_string(number)); }
    bool Bool(bool flag) { return visit(flag ? "true" : "false"); }

private:
    bool visit(std::string text) {
        m_cell.line += static_cast<int>(std::count(
            m_text.begin() + m_counted, m_text.begin() + static_cast<std::ptrdiff_t>(m_stream.Tell()), '\n'));
        m_counted = static_cast<std::ptrdiff_t>(m_stream.Tell());
        m_cell.text = std::move(text);
        if (m_cell.attribute == "id") m_cell.type = m_cell.text;
        m_visit(m_cell);
        return true;
    }

    const std::string& m_text;
    const CellVisitor& m_visit;
    rapidjson::MemoryStream m_stream;
    std::ptrdiff_t m_counted = 0;
    TableCell m_cell;
    std::vector<std::string> m_owners;
};

void visitLines(const std::string& text, const CellVisitor& visit) {
    std::istringstream lines(text);
    TableCell cell{"", "", "", 1};
    for (; std::getline(lines, cell.text); ++cell.line) visit(cell);
}

}  // namespace

void visitCells(const std::string& file, const CellVisitor& visit) {
    const std::string text = readPackageFile(file);
    if (file.ends_with(".json")) {
        JsonCells(text, visit);
    } else if (file.ends_with(".xml") || file.ends_with(".csb")) {
        TiXmlDocument document;
        document.Parse(text.c_str());
        visitXml(document.RootElement(), visit);
    } else {
        visitLines(text, visit);
    }
}

}  // namespace Orvanta
