// What the pages in docs/ say of the code is true.
#include "base/text.h"
#include "platform/files.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <set>

namespace zizod {
namespace {

namespace fs = std::filesystem;

// Lets a page indent or space a quoted line in its own way. The parameter is an unsigned char
// because isspace is undefined for negative values, which bytes of non-ASCII text can be.
std::string withoutBlanks(std::string text) {
    std::erase_if(text, [](unsigned char c) { return std::isspace(c); });
    return text;
}

TEST(TheGuide, QuotesItsFilesAsTheyAre) {
    std::string source;
    int quoted = 0;
    bool inBlock = false;
    const std::string pages = files::read("docs/adding.md").value() + files::read("docs/tutorial.md").value();
    for (const auto& line : split(pages, '\n')) {
        if (line.starts_with("```")) {
            inBlock = !inBlock;
            // The last word of the opening fence is the path of the quoted file.
            if (inBlock) source = withoutBlanks(files::read(split(line, ' ').back()).value());
        } else if (inBlock) {
            // Lines are looked up one at a time, so their order and any gaps between them are not
            // checked.
            EXPECT_NE(source.find(withoutBlanks(line)), source.npos) << line;
            ++quoted;
        }
    }
    EXPECT_GT(quoted, 0);
}

/// The words of a text that can only be names of the code's: those with a capital after a small letter.
std::set<std::string> namesIn(std::string_view text) {
    std::set<std::string> names;
    // end is the first character after the word, so the next round starts behind one separator. In
    // PetDto::hp the words are PetDto, an empty one and hp; only PetDto has a hump and is kept.
    for (size_t at = 0, end; at < text.size(); at = end + 1) {
        end = std::find_if_not(text.begin() + at, text.end(), isalnum) - text.begin();
        const auto word = text.substr(at, end - at);
        const auto hump = [](char one, char next) { return std::islower(one) && std::isupper(next); };
        if (std::ranges::adjacent_find(word, hump) != word.end()) names.emplace(word);
    }
    return names;
}

struct Sources {
    std::set<std::string> names;
    std::string paths; ///< A line each.

    Sources() {
        for (const char* folder : {"src", "practice", "tests", "tools", "data", "cmake"}) {
            for (const auto& entry : fs::recursive_directory_iterator(folder)) {
                if (!entry.is_regular_file()) continue;
                // The slash and the newline close off a path on both sides: quad.h matches
                // /src/display/quad.h but would not match /src/display/bigquad.h.
                paths += "/" + entry.path().string() + "\n";
                names.merge(namesIn(files::read(entry.path()).value()));
            }
        }
    }
};

/// A file of the sources; not one that the build makes, or an example.
bool isSourceFile(std::string_view piece) {
    return (piece.ends_with(".h") || piece.ends_with(".cpp")) && !piece.starts_with("views/") &&
           piece.find('*') == piece.npos && piece.find("NAME") == piece.npos;
}

TEST(Docs, NameOnlyWhatThereIs) {
    const Sources sources;
    int checked = 0;
    const auto check = [&](const fs::path& page) {
        bool inBlock = false;
        for (const auto& line : split(files::read(page).value(), '\n')) {
            if (line.starts_with("```")) inBlock = !inBlock;
            // The closing fence has already cleared inBlock, so fences must also be skipped by
            // their text.
            if (inBlock || line.starts_with("```")) continue;
            // A line that starts with a backtick must yield an empty first piece, or the odd
            // pieces would be the wrong ones.
            const auto pieces = split(line, '`');
            for (size_t i = 1; i < pieces.size(); i += 2) { // Every second piece stood between two of them.
                const std::string piece(pieces[i]);
                for (const auto& name : namesIn(piece))
                    EXPECT_TRUE(sources.names.contains(name)) << page << " speaks of " << name;
                if (isSourceFile(piece)) {
                    EXPECT_NE(sources.paths.find("/" + piece + "\n"), std::string::npos)
                        << page << " speaks of " << piece;
                }
                ++checked;
            }
        }
    };
    check("README.md");
    for (const auto& page : fs::directory_iterator("docs"))
        if (page.path().extension() == ".md") check(page.path());
    // Guards against pages that yield next to nothing, when the checks above would pass for want
    // of anything to check.
    EXPECT_GT(checked, 500);
}

} // namespace
} // namespace zizod
