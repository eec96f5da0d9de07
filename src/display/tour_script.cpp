/*
 * Turns a tour file into one flat list of lines, so that its user meets neither `include` nor
 * `repeat`. readInto cuts the text into rows, has readLine split each into word and arguments, and
 * appends to the caller's list, calling itself for an included file. A line keeps the place it was
 * read from, also when a repeat copies it.
 */
#include "display/tour_script.h"

#include "base/text.h"
#include "platform/files.h"

#include <algorithm>
#include <cstdlib>
#include <iomanip>
#include <sstream>

namespace zizod {
namespace {

constexpr int MOST_INCLUDES = 8;

std::string withVariables(std::string text) {
    // The search goes on behind a filled-in value, so a $ inside that value isn't read again. An
    // unset name stays as written. Digits end a name: $A1 looks up A.
    for (size_t at = 0; (at = text.find('$', at)) != text.npos;) {
        const size_t end = std::min(text.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ_", at + 1), text.size());
        const char* value = std::getenv(text.substr(at + 1, end - at - 1).c_str());
        if (value) text.replace(at, end - at, value);
        at += value ? std::string_view(value).size() : 1;
    }
    return text;
}

TourLine readLine(const std::string& text, std::string place) {
    TourLine line{.place = std::move(place)};
    std::istringstream pieces(text);
    pieces >> line.word;
    for (std::string piece; pieces >> std::quoted(piece);) line.arguments.push_back(withVariables(piece));
    return line;
}

void readInto(std::vector<TourLine>& lines, const Path& file, int depth) {
    const auto text = files::read(file);
    if (!text) throw std::runtime_error(file.string() + ": can't be read");
    // The tour itself has depth 0, so includes may nest 8 deep and the ninth throws.
    if (depth > MOST_INCLUDES) throw std::runtime_error(file.string() + ": includes itself");

    std::vector<std::pair<size_t, int>> repeats; // Where each begins, and how often it runs.
    int number = 0;
    for (const std::string& row : split(*text, '\n')) {
        TourLine line = readLine(row, file.string() + ":" + std::to_string(++number));
        const std::string argument = join(line.arguments, " ");
        if (line.word.empty() || line.word.starts_with('#')) continue;
        if (line.word == "include") {
            readInto(lines, file.parent_path() / argument, depth + 1);
        } else if (line.word == "repeat") {
            const int times = toWhole(argument);
            if (times < 1) throw std::runtime_error(line.place + ": a repeat without a count");
            repeats.emplace_back(lines.size(), times);
        } else if (line.word == "end") {
            if (repeats.empty()) throw std::runtime_error(line.place + ": an end without a repeat");
            auto [first, times] = repeats.back();
            repeats.pop_back();
            // Copied out first, since a vector can't insert a range of its own. Inner repeats are
            // written out by now: "repeat 2, a, repeat 3, b, end, end" gives a b b b a b b b.
            const std::vector<TourLine> body(lines.begin() + first, lines.end());
            lines.resize(first);
            while (times-- > 0) lines.insert(lines.end(), body.begin(), body.end());
        } else {
            lines.push_back(std::move(line));
        }
    }
    if (!repeats.empty()) throw std::runtime_error(file.string() + ": a repeat without an end");
}

} // namespace

std::vector<TourLine> readTour(const std::string& file) {
    std::vector<TourLine> lines;
    readInto(lines, file, 0);
    return lines;
}

} // namespace zizod
