/*
 * Reads the weathers from their XML file into records kept by name, which the manager looks up
 * when it changes the weather. The field tables tie attributes to struct members. Darks, flash and
 * particles share one table for their common members and add one of their own, while fog and
 * colour go straight into the weather.
 */
#include "battle/world/render/weather/WeatherConfigManager.h"

#include <tinyxml.h>

#include "battle/world/files/WorldIO.h"
#include "config/reading/TableFiles.h"
#include "core/files/AttributeValues.h"
#include "core/text/TextHelpers.h"

namespace Orvanta {
namespace {

const Fields<BaseWeatherConfig> kPieceFields{
    {"layerTag", &BaseWeatherConfig::layerTag},
    {"fileName", &BaseWeatherConfig::fileName},
    {"height", &BaseWeatherConfig::height},
    {"zOrder", &BaseWeatherConfig::zOrder},
};

const Fields<DarkConfig> kDarkFields{
    {"alpha", &DarkConfig::alpha, 255},
    {"scaleY", &DarkConfig::scaleY, 1},
};

const Fields<FlashConfig> kFlashFields{
    {"interval", &FlashConfig::interval, 3},
    {"intervalVar", &FlashConfig::intervalVar, 1},
    {"animationName", &FlashConfig::animationName},
    {"darkHideTime", &FlashConfig::darkHideTime},
    {"flashDelayTime", &FlashConfig::flashDelayTime},
    {"thunderSound", &FlashConfig::thunderSound},
    {"thunderSoundDelayTime", &FlashConfig::thunderSoundDelayTime},
};

const Fields<ParticleConfig> kParticleFields{
    {"material", &ParticleConfig::material},
    {"rotateX", &ParticleConfig::rotateX},
};

// Fog has no struct of its own as a whole. FogBand uses these three to set its copies apart and to
// find the ends of their row.
const Fields<WeatherParam> kFogFields{
    {"length", &WeatherParam::fogLength},
    {"min", &WeatherParam::fogMin},
    {"max", &WeatherParam::fogMax},
};

// Both tables fill the same object, so Piece has to derive from BaseWeatherConfig.
template <class Piece>
Piece readPiece(const TiXmlElement& element, const Fields<Piece>& fields) {
    Piece piece;
    kPieceFields.read(&element, piece);
    fields.read(&element, piece);
    return piece;
}

void readColor(const TiXmlElement* element, Color3B& color) {
    const std::vector<int> parts = splitToIntVector(getStringValue(element, "color", ""), "#");
    // "255#128#0" gives red 255, green 128 and blue 0. With fewer than three parts the colour
    // stays as it was, and parts after the third are ignored.
    if (parts.size() >= 3) color = Color3B(parts[0], parts[1], parts[2]);
}

WeatherParam readWeather(const TiXmlElement& element) {
    WeatherParam weather;
    weather.sound = getStringValue(&element, "sound", "");
    forEachChild(firstChild(&element, "darks"), nullptr,
                 [&](const TiXmlElement& dark) { weather.darks.push_back(readPiece(dark, kDarkFields)); });
    if (const TiXmlElement* flash = firstChild(&element, "flash")) {
        weather.flash = readPiece(*flash, kFlashFields);
        // The element's presence is what switches lightning on. This must follow the assignment
        // above, which replaces the whole struct.
        weather.flash.enabled = true;
    }

    const TiXmlElement* particles = firstChild(&element, "particle");
    readColor(particles, weather.color);
    forEachChild(particles, nullptr, [&](const TiXmlElement& particle) {
        weather.particles.push_back(readPiece(particle, kParticleFields));
    });

    const TiXmlElement* fog = firstChild(&element, "fog");
    // Particles and fog share one colour, and the fog is read last: with "10#20#30" on the
    // particles and "40#50#60" on the fog, both are tinted 40, 50, 60.
    readColor(fog, weather.color);
    kFogFields.read(fog, weather);
    forEachChild(fog, "info", [&](const TiXmlElement& info) {
        WorldIO::parseBaseEnvObjInfo(&info, weather.fogInfos.emplace_back());
    });
    return weather;
}

}  // namespace

void WeatherConfigManager::loadWeatherConfig() {
    forEachElement("data/weather/weatherConfig.xml", nullptr, [this](const TiXmlElement& element) {
        // A record is replaced whole, so of two elements with the same name the later one counts.
        m_weathers[getStringValue(&element, "name", "")] = readWeather(element);
    });
}

// The result points into the stored records, and is null for an unknown name, which the manager
// takes as no change.
const WeatherParam* WeatherConfigManager::getWeatherParamByName(const std::string& name) const {
    return findRecord(m_weathers, name);
}

}  // namespace Orvanta
