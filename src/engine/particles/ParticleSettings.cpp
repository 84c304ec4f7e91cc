#include "engine/particles/ParticleSettings.h"

#include "engine/base/Log.h"
#include "engine/base/Missing.h"
#include "engine/io/FileUtils.h"

namespace engine {
namespace {

constexpr int kMostParticles = 10000;

class Reader {
public:
    Reader(const std::string& file, const ValueMap& map) : m_file(file), m_map(map) {}

    float number(const char* key, float missing) const {
        const Value* value = find(key);
        const float number = value ? value->asFloat() : missing;
        return std::isfinite(number) ? number : missing;
    }
    std::string text(const char* key) const {
        const Value* value = find(key);
        return value ? value->asString() : "";
    }
    bool flag(const char* key) const {
        const Value* value = find(key);
        return value && value->asBool();
    }
    Color4B color(const char* key) const {
        const std::string parts = text(key);
        int r = 255, g = 255, b = 255, a = 255;
        if (!parts.empty() && std::sscanf(parts.c_str(), "%d,%d,%d,%d", &r, &g, &b, &a) != 4)
            log(m_file + ": no colour: " + key);
        return {r, g, b, a};
    }

private:
    const Value* find(const char* key) const {
        const auto found = m_map.find(key);
        return found == m_map.end() ? nullptr : &found->second;
    }

    const std::string& m_file;
    const ValueMap& m_map;
};

}  // namespace

ParticleSettings ParticleSettings::load(const std::string& file) {
    const ValueMap map = FileUtils::instance().readValueMap(file);
    ParticleSettings settings;
    if (map.empty()) {
        reportMissing("No particle list: " + file);
        return settings;
    }
    const Reader list(file, map);
    settings.picture = list.text("picture");
    settings.max =
        static_cast<std::size_t>(std::clamp(static_cast<int>(list.number("max", 100)), 0, kMostParticles));
    settings.rate = list.number("rate", 10);
    settings.duration = list.number("duration", settings.duration);
    settings.life = list.number("life", settings.life);
    settings.lifeVar = list.number("lifeVar", 0);
    settings.angle = list.number("angle", settings.angle);
    settings.angleVar = list.number("angleVar", 0);
    settings.speed = list.number("speed", 0);
    settings.speedVar = list.number("speedVar", 0);
    settings.gravity = {list.number("gravityX", 0), list.number("gravityY", 0)};
    settings.area = {list.number("areaX", 0), list.number("areaY", 0)};
    settings.sizeStart = list.number("sizeStart", settings.sizeStart);
    settings.sizeEnd = list.number("sizeEnd", settings.sizeStart);
    settings.colorStart = list.color("colorStart");
    settings.colorEnd = list.color("colorEnd");
    settings.additive = list.flag("additive");
    return settings;
}

}  // namespace engine
