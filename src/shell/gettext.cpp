/*
 * Holds one map of translations for the whole process and looks texts up in it. `Gettext::init`
 * finds the file and hands its content to `read`, which replaces the map with what `MoFile`
 * parses. `translate` returns the source text where there is no entry. An empty map counts as not
 * loaded, so a later `init` tries again.
 */
#include "shell/gettext.h"

#include "base/log.h"
#include "platform/files.h"
#include "platform/http.h"
#include "platform/loop.h"
#include "shell/assets.h"

#include <stdexcept>
#include <unordered_map>

namespace zizod {
namespace {

using Catalogue = std::unordered_map<std::string, std::string>;

/// The language belongs to the installation, not to a player.
Catalogue catalogue;

/// Reads a catalogue file in either byte order, and throws where its fields lead outside it.
struct MoFile {
    std::string_view bytes;
    // The magic number at the start shows the byte order of all the numbers that follow. `bytes`
    // must stay declared above, since this initialiser reads it.
    bool bigEndian = bytes.starts_with("\x95\x04\x12\xDE");

    std::string_view piece(uint64_t offset, uint64_t length) const {
        // Offsets and lengths come from 32-bit words but are added in 64 bits, so the sum can't
        // wrap round and pass the test.
        if (offset + length > bytes.size()) throw std::out_of_range("it points beyond its end");
        return bytes.substr(offset, length);
    }

    uint64_t word(uint64_t offset) const {
        const auto four = piece(offset, 4);
        uint64_t value = 0;
        for (int i = 0; i < 4; ++i) value = value << 8 | static_cast<unsigned char>(four[bigEndian ? i : 3 - i]);
        return value;
    }

    std::string text(uint64_t table, uint64_t index) const {
        // A table entry takes eight bytes, the length first and then the offset: for a table at
        // 28, entry 2 has them at 44 and 48.
        return std::string(piece(word(table + index * 8 + 4), word(table + index * 8)));
    }

    Catalogue entries() const {
        const uint64_t count = word(8), sources = word(12), translations = word(16);
        Catalogue found;
        for (uint64_t i = 0; i < count; ++i) found[text(sources, i)] = text(translations, i);
        // The entry with an empty source is the file's header, and an empty translation would
        // blank the text on the screen.
        std::erase_if(found, [](const auto& entry) { return entry.first.empty() || entry.second.empty(); });
        return found;
    }
};

} // namespace

void Gettext::init(const std::string& location, std::function<void()> done) {
    if (!done) done = [] {};
    if (!catalogue.empty()) return done();
    // The load belongs to no caller, so it goes on when the screen that asked for it is gone.
    static Scope loading;
    const auto arrived = [done](Bytes file) {
        read(file);
        done();
    };
    const std::string found = Assets::getBaseUrlForFilePath(location);
    // The Chinese edition ships no catalogue, which is nothing to report.
    if (!isWebAddress(found) && !files::exists(files::locate(found))) {
        // Here `done` comes from the loop, but with a catalogue held it runs inside the call.
        // Callers must cope with both.
        Loop::get().after(loading, Ms(0), done);
        return;
    }
    fetch(loading, {found}, arrived, done);
}

bool Gettext::read(std::string_view file) {
    // Cleared first, so that a broken file doesn't leave the former language in place.
    clear();
    try {
        catalogue = MoFile{file}.entries();
        return true;
    } catch (const std::out_of_range& fault) {
        logLine(std::string("The translation catalogue is broken: ") + fault.what());
        return false;
    }
}

void Gettext::clear() { catalogue.clear(); }

std::string Gettext::translate(std::string_view source) {
    std::string text(source);
    const auto found = catalogue.find(text);
    return found == catalogue.end() ? text : found->second;
}

} // namespace zizod
