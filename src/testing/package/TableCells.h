#pragma once

#include <functional>
#include <string>

namespace Orvanta {

// One value of a table, and where it stands.
struct TableCell {
    // The XML element.
    std::string element;
    // The XML attribute or JSON member.
    std::string attribute;
    std::string text;
    int line;
    // The "type" of the XML element or the "id" of the JSON object.
    std::string type = "";
    // The JSON members around it and its own, such as "achMap/2300/percent".
    std::string path = "";
};

using CellVisitor = std::function<void(const TableCell&)>;

// Visits the values of a table's or layout's file: XML, JSON or a list with one entry a line.
void visitCells(const std::string& file, const CellVisitor& visit);

}  // namespace Orvanta
