#pragma once

#include "platform/json.h"
#include "platform/native_context.h"

#include <map>

namespace zizod {

/// The native side of an extension for as long as this lives: it notes the calls, and the test sends the news.
class NativeDouble {
public:
    explicit NativeDouble(std::string id) : id_(std::move(id)) {
        standIn(id_, [this] { return side_ = make<Side>(notes_); });
    }
    NativeDouble(const NativeDouble&) = delete;
    ~NativeDouble() { standIn(id_, {}); }

    void answer(const std::string& function, Value result) { notes_->answers[function] = std::move(result); }
    void says(const std::string& code, const std::string& level = "") { side_->onStatus(code, level); }

    /// The arguments of each call so far, with blanks between them.
    std::vector<std::string> calls(const std::string& function) { return notes_->calls[function]; }
    size_t times(const std::string& function) { return calls(function).size(); }
    /// The first argument of the last call, as the JSON that it is.
    Value lastJson(const std::string& function) { return readJson(calls(function).at(times(function) - 1)); }

private:
    struct Notes : Counted {
        std::map<std::string, Value> answers;
        std::map<std::string, std::vector<std::string>> calls;
    };

    struct Side : NativeContext {
        explicit Side(Ref<Notes> notes) : notes(std::move(notes)) {}
        Value call(std::string function, std::vector<Value> arguments, const Bitmap*) override {
            std::vector<std::string> words;
            for (const Value& argument : arguments) words.push_back(argument.toText());
            notes->calls[function].push_back(join(words, " "));
            return notes->answers[function];
        }
        Ref<Notes> notes;
    };

    std::string id_;
    Ref<Notes> notes_ = make<Notes>();
    Ref<Side> side_;
};

} // namespace zizod
