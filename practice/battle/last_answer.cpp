/*
 * Writes moves and casts as lists marked by their first entry, so that LastAnswer can tell a
 * repeated request from a new one.
 */
#include "practice/battle/last_answer.h"

namespace zizod::practice {

Value stepOf(const Move& move) {
    return Value::list({"move", int(move.kind), move.pos[0], move.pos[1], move.pos[2], move.pos[3]});
}

Value stepOf(const std::string& heroId, const Value& targets) {
    Value::Members texts;
    // Compares targets as text, the form in which targetsOf() reads them.
    for (const auto& [name, text] : targetsOf(targets)) texts.emplace_back(name, text);
    return Value::list({"cast", heroId, Value::map(std::move(texts))});
}

Targets targetsOf(const Value& targets) {
    Targets texts;
    for (const auto& [name, value] : targets.members()) texts[name] = value.toText();
    return texts;
}

} // namespace zizod::practice
