/*
 * Turns the XML description of a particle system into a ParticleSettings. `read` checks the root,
 * takes its attributes, passes each child to `take` and reads the two colours last. What the
 * description leaves out keeps its default, and what can't be used ends in `refuse`, which throws
 * with the element's line.
 */
#include "display/particle_settings.h"

#include "display/description_words.h"

#include <algorithm>
#include <stdexcept>

namespace zizod {
namespace {

constexpr double MOST_PARTICLES = 3000;

[[noreturn]] void refuse(const Xml& place, const std::string& fault) {
    throw std::runtime_error("line " + std::to_string(place.line) + ": " + fault);
}

ParticleSettings::Tint tintOf(const Xml& element) {
    const auto colour = colourNamed(element.attribute("value", "#ffffff"));
    if (!colour) refuse(element, "a colour is written #rrggbb");
    return {*colour, element.number("alpha", 1)};
}

void take(ParticleSettings& settings, const Xml& element) {
    using S = ParticleSettings;
    // Settings made of one value and one spread need just an entry here; those with other
    // attributes have branches below.
    static const std::map<std::string, S::Range S::*> ranges = {
        {"life", &S::life},         {"angle", &S::angle}, {"speed", &S::speed},          {"radial", &S::radial},
        {"rotation", &S::rotation}, {"spin", &S::spin},   {"tangential", &S::tangential}};
    const S::Range range = {element.number("value"), element.number("spread")};
    if (const auto found = ranges.find(element.name); found != ranges.end()) {
        settings.*found->second = range;
    } else if (element.name == "position") {
        settings.x = {element.number("x"), element.number("spreadX")};
        settings.y = {element.number("y"), element.number("spreadY")};
    } else if (element.name == "gravity") {
        settings.gravity = {element.number("x"), element.number("y")};
    } else if (element.name == "startSize" || element.name == "endSize") {
        (element.name == "startSize" ? settings.startSize : settings.endSize) = range;
    } else if (element.name != "startColour" && element.name != "endColour") {
        // The colours pass without being stored, as `read` fetches them afterwards.
        refuse(element, "there is no setting called " + element.name);
    }
    // The default is 1, so this can fail only at the life element itself. The emission rate is
    // divided by this value.
    if (settings.life.value <= 0) refuse(element, "a particle's life must be above 0");
}

} // namespace

ParticleSettings ParticleSettings::read(const Xml& description) {
    if (description.name != "particles") refuse(description, "the root must be <particles>");
    const auto blend = blendNamed(description.attribute("blend", "normal"));
    if (!blend) refuse(description, "there is no such blend mode");

    ParticleSettings settings;
    // Clamped as a double, before the cast, because a number too large for an int can't be
    // converted. 99999 becomes 3000, -5 becomes 0 and 2.9 becomes 2.
    settings.count = static_cast<int>(std::clamp(description.number("count", settings.count), 0.0, MOST_PARTICLES));
    settings.duration = description.number("duration", settings.duration);
    settings.blend = *blend;
    for (const auto& element : description.children) take(settings, *element);
    // A start colour alone holds for the whole life. The end colour comes second to replace it,
    // whichever stands first in the description.
    if (const auto start = description.child("startColour")) settings.startTint = settings.endTint = tintOf(*start);
    if (const auto end = description.child("endColour")) settings.endTint = tintOf(*end);
    return settings;
}

} // namespace zizod
