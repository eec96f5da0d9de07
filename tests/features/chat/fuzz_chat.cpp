/*
 * Runs one input through two paths and throws as soon as a rule is broken. Taken as markup, it is
 * parsed and laid out; taken as the message of a talk line, it is read, checked against its
 * sender, shown as markup, and then written and read once more.
 */
#include "fuzz_chat.h"

#include "base/text.h"
#include "display/text/paragraph.h"
#include "features/chat/line_markup.h"

#include <stdexcept>

namespace zizod::fuzz {
namespace {

void require(bool holds, const char* what) {
    if (!holds) throw std::logic_error(what);
}

Ref<MassageData> lineOfStranger(std::string_view body) {
    ChannelTalk talk;
    talk.sayerId = "7";
    talk.sayerName = "stranger";
    talk.message = body;
    return MassageData::read(talk);
}

/// What the player must read: every character of the line, but for the tag of invitations.
std::u32string wordsOf(const MassageData& line) {
    std::string words;
    // Tags become line ends, not nothing: if "</fo</font>nt>" simply lost its inner tag, the outer
    // pieces would join into a new one. The line ends go in the last step.
    for (const auto& part : line.content)
        words += part.event.empty() ? replaced(replaced(part.content, "<font color='#ed5000'>", "\n"), "</font>", "\n")
                                    : "[" + part.content + "]";
    return decodeUtf8(replaced(words, "\n", ""));
}

} // namespace

void chat(std::string_view input) {
    StyledText rich = readMarkup(input);
    // Has to be checked here, before the text is moved into the paragraph.
    require(rich.colours.size() == rich.characters.size(), "a character has no colour");
    const Paragraph paragraph(std::move(rich), nullptr, false);
    require(paragraph.lines(200, 20, 0).back().end == paragraph.text().characters.size(), "the end is on no line");

    const auto line = lineOfStranger(input);
    // A body that yields no line is no fault.
    if (!line) return;
    require(line->sayerId == "7" && line->name == "stranger" && line->data["id"] == Value("7"), "a false sender");
    require(line->data["playerID"].isNone() || line->data["playerID"] == Value("7"), "a false inviter");
    require(!line->isMySend && !line->isSendToMe, "the body has marked itself");
    require(plainText(*line).find_first_of("\r\n") == std::string::npos, "a line end");
    require(readMarkup(linkMarkup(*line)).characters == wordsOf(*line), "text is taken as markup");

    ZizodPlayerDto sayer;
    if (const auto passedOn = lineOfStranger(zMsg(sayer, line->content, line->data)))
        require(linkMarkup(*passedOn) == linkMarkup(*line), "what was written reads back as something else");
}

} // namespace zizod::fuzz
