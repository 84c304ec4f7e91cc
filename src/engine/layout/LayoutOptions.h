#pragma once

#include <map>
#include <string>

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"

namespace engine {

// The attributes of one layout element, read-only, with their defaults.
class LayoutOptions {
public:
    LayoutOptions() = default;
    LayoutOptions(std::string element, std::map<std::string, std::string> attributes)
        : m_element(std::move(element)), m_attributes(std::move(attributes)) {}

    const std::string& getElement() const { return m_element; }
    const std::map<std::string, std::string>& getAttributes() const { return m_attributes; }
    bool has(const std::string& attribute) const { return m_attributes.count(attribute) > 0; }

    std::string getName() const { return getText("name"); }
    int getTag() const { return getInt("tag"); }
    std::string getCustom() const { return getText("custom"); }
    Vec2 getPosition() const { return getPair("pos", {0, 0}); }
    Vec2 getScale() const { return getPair("scale", {1, 1}); }
    Vec2 getRotationSkew() const { return getPair("skew", {0, 0}); }
    Vec2 getAnchor() const { return getPair("anchor", {0.5f, 0.5f}); }
    int getLocalZOrder() const { return getInt("z"); }
    bool isVisible() const { return getBool("visible", true); }
    Size getSize() const { return getSize("size"); }
    int getOpacity() const { return getInt("opacity", 255); }
    Color3B getColor() const { return getColor("color", Color4B()).rgb(); }
    float getFontSize() const { return getFloat("fontSize"); }
    int getHorizontalAlignment() const { return getInt("halign"); }
    int getVerticalAlignment() const { return getInt("valign"); }
    Size getArea() const { return getSize("area"); }

    std::string getText(const std::string& attribute, const std::string& fallback = "") const;
    int getInt(const std::string& attribute, int fallback = 0) const;
    float getFloat(const std::string& attribute, float fallback = 0) const;
    bool getBool(const std::string& attribute, bool fallback) const;
    Vec2 getPair(const std::string& attribute, const Vec2& fallback) const;
    Size getSize(const std::string& attribute) const;
    // x, y, width, height.
    Rect getRect(const std::string& attribute) const;
    // Red, green, blue and, where given, alpha.
    Color4B getColor(const std::string& attribute, const Color4B& fallback) const;

    // This root of a file with the attributes of the element that embeds the file over its own.
    LayoutOptions embeddedBy(const LayoutOptions& place) const;

private:
    const std::string* find(const std::string& attribute) const;

    std::string m_element;
    std::map<std::string, std::string> m_attributes;
};

// The rule by which a tag of -10 or less keeps a node's distance to the window's edges, or scales its place.
Vec2 placeByTag(int tag, const Vec2& position, const Size& window);

}  // namespace engine
