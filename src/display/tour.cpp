/*
 * Plays a script against the running program as a user would. start() reads the lines and sets
 * seed, date and speed; play() then runs in the loop's input turn and calls the word of the
 * current line. A word that returns true moves the tour on, and one that returns false is tried
 * again in the next frame until patience runs out. What a word remembers between frames lies in
 * members that turnTo() resets. The tour quits the loop with 0 at its end and with 1 on an
 * exception, a timeout or an error that the program has reported.
 */
#include "display/tour.h"

#include "base/math_util.h"
#include "base/text.h"
#include "display/search.h"
#include "display/sightings.h"
#include "display/stage.h"
#include "display/touch.h"
#include "display/tour_script.h"
#include "platform/files.h"
#include "platform/keyboard.h"
#include "platform/loop.h"
#include "platform/window.h"

#include <cmath>
#include <csignal>
#include <map>
#include <random>

namespace zizod {
namespace {

using Arguments = std::vector<std::string>;

// Counts only the moves between press and release: step 0 presses, steps 1 to 12 move and step 13
// lets go, so a drag takes 14 frames.
constexpr int DRAG_FRAMES = 12;

double numberInEnvironment(const char* name, double otherwise) {
    const char* text = std::getenv(name);
    // A variable that is set but empty counts as unset.
    return text && *text ? toNumber(text, otherwise) : otherwise;
}

void appendLine(const Path& file, const std::string& line) {
    if (!files::append(file, line + "\n")) throw std::runtime_error("can't write " + file.string());
}

/// The file through which the clients of one tour tell each other how far they have come.
Path signals() {
    const char* file = std::getenv("ZIZOD_SIGNALS");
    if (!file) throw std::runtime_error("there is no other client: $ZIZOD_SIGNALS isn't set");
    return file;
}

bool wasSaid(const std::string& word) {
    // Compares whole lines, so "ready2" doesn't answer for "ready". A file that can't be read
    // counts as empty, so one client may listen before another has said anything.
    return std::ranges::count(split(files::read(signals()).value_or(""), '\n'), word);
}

const std::string& argument(const Arguments& arguments, size_t index) {
    // Exceptions from these helpers reach play(), which turns them into a failure that names the
    // line.
    if (index >= arguments.size()) throw std::runtime_error("the line is too short");
    return arguments[index];
}

double numberIn(const Arguments& arguments, size_t index) {
    // NaN as the fallback tells text that is no number from a real 0.
    const double number = toNumber(argument(arguments, index), NAN);
    if (std::isnan(number)) throw std::runtime_error(arguments[index] + " is no number");
    return number;
}

Point pointIn(const Arguments& arguments, size_t first) {
    return {numberIn(arguments, first), numberIn(arguments, first + 1)};
}

/// The place that the first `count` arguments give: two numbers, or the path of something that can be touched now.
std::optional<Point> placeIn(const Arguments& arguments, size_t count) {
    if (count == 2) return pointIn(arguments, 0);
    // Several objects can match the path, and those without a touchable spot are passed over.
    for (const auto& object : search::all(argument(arguments, 0)))
        if (const auto spot = search::spotOn(object)) return spot;
    // Not an error: the calling word returns false and looks again in the next frame.
    return {};
}

void pressKey(const std::string& name) {
    static const std::map<std::string, int> codes = {{"backspace", keys::backspace},
                                                     {"tab", keys::tab},
                                                     {"enter", keys::enter},
                                                     {"escape", keys::escape},
                                                     {"space", keys::space},
                                                     {"end", keys::end},
                                                     {"home", keys::home},
                                                     {"left", keys::left},
                                                     {"right", keys::right},
                                                     {"up", keys::up},
                                                     {"down", keys::down},
                                                     {"delete", keys::erase},
                                                     {"back", keys::back}};
    if (!codes.contains(name)) throw std::runtime_error("there is no such key");
    sendKey(codes.at(name));
}

bool seesText(const Arguments& arguments) {
    // The comparison serves as the index: 0 when the text stands alone, 1 when a path comes before
    // it.
    const std::string& text = argument(arguments, arguments.size() > 1);
    if (arguments.size() == 1) return search::words().find(text) != text.npos;
    return std::ranges::any_of(search::all(arguments[0]),
                               [&](const auto& object) { return search::words(object).find(text) != text.npos; });
}

/// Plays one line after the other, at most one in a frame.
class Tour {
public:
    /// It lives as long as the process, through every sign-in.
    static Tour& get() {
        static Tour tour;
        return tour;
    }

    void start(const std::string& file, std::function<bool()> awaitsServer) {
        lines_ = readTour(file);
        const auto seed = static_cast<uint32_t>(toWhole(numberInEnvironment("ZIZOD_SEED", 1)));
        MathUtil::seed(seed);
        // The tour has its own generator, so its random pauses don't use up numbers from the
        // program's.
        chance_.seed(seed);
        Loop::get().date(std::llround(numberInEnvironment("ZIZOD_DATE", double(Loop::get().date()))));
        speed_ = numberInEnvironment("ZIZOD_SPEED", 0);
        // While the server is awaited the pace falls back to 1. With a speed of 0 or less the
        // loop's pace is left alone.
        if (speed_ > 0) Loop::get().pace([=, this] { return awaitsServer && awaitsServer() ? 1 : speed_; });
        // Errors from before the start don't count against the tour.
        errorsBefore_ = Loop::get().errorsReported();
        patience_ = 30;
        turnTo(0);
        running_.renew();
        Loop::get().each(running_, Loop::Turn::input, [this](double) { Loop::get().event([this] { play(); }); });
        if (const char* file = std::getenv("ZIZOD_SIGHTINGS"))
            Loop::get().each(running_, Loop::Turn::draw, [sightings = std::make_shared<Sightings>(file)](double) {
                sightings->look(Stage::get());
                sightings->look(Stage::get().front());
            });
    }

    // A word gets its arguments and returns whether its line is done. It may be called in many
    // frames, so until it returns true it must bear being repeated; those wrapped in atOnce() are
    // done after one call.
    std::map<std::string, TourWord> words = {
        {"wait", [](const Arguments& line) { return bool(search::first(argument(line, 0))); }},
        {"gone", [](const Arguments& line) { return !search::first(argument(line, 0)); }},
        {"reach", [](const Arguments& line) { return placeIn(line, 1).has_value(); }},
        {"expect", seesText},
        {"tap", [this](const Arguments& line) { return tap(line); }},
        {"drag", [this](const Arguments& line) { return drag(line); }},
        {"hover", [](const Arguments& line) { return hover(line); }},
        {"pause", [this](const Arguments& line) { return pause(line); }},
        {"type", atOnce([](const Arguments& line) { sendText(join(line, " ")); })},
        {"key", atOnce([](const Arguments& line) { pressKey(argument(line, 0)); })},
        {"picture", atOnce([](const Arguments& line) { savePicture(argument(line, 0)); })},
        {"size", atOnce([](const Arguments& line) {
             NativeWindow::get().resize(toWhole(numberIn(line, 0)), toWhole(numberIn(line, 1)));
         })},
        {"write", atOnce([](const Arguments& line) {
             const Path file = argument(line, 0);
             // The file name was read first and throws when there are no arguments, so begin() + 1
             // is valid here.
             appendLine(file, join({line.begin() + 1, line.end()}, " "));
         })},
        {"say", atOnce([](const Arguments& line) { appendLine(signals(), argument(line, 0)); })},
        {"hear", [](const Arguments& line) { return wasSaid(argument(line, 0)); }},
        {"patience", atOnce([this](const Arguments& line) { patience_ = numberIn(line, 0); })},
        {"kill", atOnce([](const Arguments&) { std::raise(SIGKILL); })},
        {"quit", atOnce([this](const Arguments&) { lines_.resize(next_ + 1); })},
    };

private:
    static TourWord atOnce(std::function<void(const Arguments&)> action) {
        return [action](const Arguments& line) {
            action(line);
            return true;
        };
    }

    void play() {
        // Comes before the check for the end, so an error caused by the last line still fails the
        // tour.
        if (Loop::get().errorsReported() > errorsBefore_) return fail("the program has reported an error");
        // The word "quit" cuts the list off after its own line, so the next step arrives here as
        // well.
        if (next_ == lines_.size()) return finish(0);
        try {
            const TourLine& line = lines_[next_];
            if (!words.contains(line.word)) return fail("there is no such word");
            if (words.at(line.word)(line.arguments)) return turnTo(next_ + 1);
            // A pause or a drag under way comes to its own end, so patience doesn't apply to it.
            // The wait is measured in the loop's time and grows with the speed: 30 at speed 4
            // allows 120 seconds, while speeds below 1 leave it at 30.
            if (!pause_ && moves_ == 0 && waited() > patience_ * std::max(speed_, 1.0)) fail("waited in vain");
        } catch (const std::exception& fault) {
            fail(fault.what());
        }
    }

    // Each step must go through here, or the next line would begin with the spot, pause or moves
    // of the last one.
    void turnTo(size_t line) {
        next_ = line;
        since_ = Loop::get().now();
        spot_.reset();
        pause_.reset();
        moves_ = 0;
    }

    double waited() const { return std::chrono::duration<double>(Loop::get().now() - since_).count(); }

    /// Waits until the place has stood still for a frame, since windows pop in.
    bool tap(const Arguments& line) {
        // Stores this frame's place and hands back the one before. The first call has nothing to
        // compare with, so a tap takes at least two frames, and a place that vanishes starts the
        // wait again.
        const auto before = std::exchange(spot_, placeIn(line, line.size()));
        // A shift of up to 2 units still counts as standing still.
        if (!spot_ || !before || std::hypot(spot_->x - before->x, spot_->y - before->y) > 2) return false;
        sendTouch(Phase::began, *spot_);
        sendTouch(Phase::ended, *spot_);
        return true;
    }

    static bool hover(const Arguments& line) {
        const auto spot = placeIn(line, line.size());
        if (spot) sendTouch(Phase::hover, *spot);
        return spot.has_value();
    }

    bool drag(const Arguments& line) {
        // Four arguments are two numbers for the place and two for the way; otherwise a path comes
        // first and the way follows it.
        const size_t placeArguments = line.size() == 4 ? 2 : 1;
        // Looked up only until it is found, so the drag keeps its course even when the object
        // moves along with it.
        if (!spot_) spot_ = placeIn(line, placeArguments);
        if (!spot_) return false;
        const Point way = pointIn(line, placeArguments);
        // For a way of 120 to the right, step 6 lies at 60. The limit keeps the release in step 13
        // at the end of the way.
        const double share = std::min(1.0, double(moves_) / DRAG_FRAMES);
        const Phase phase = moves_ == 0 ? Phase::began : moves_ > DRAG_FRAMES ? Phase::ended : Phase::moved;
        sendTouch(phase, {spot_->x + way.x * share, spot_->y + way.y * share});
        ++moves_;
        return phase == Phase::ended;
    }

    bool pause(const Arguments& line) {
        // The length is chosen once, in the first frame, or a random pause would change with every
        // call. For "2 6" a random share of 0.25 gives 2 + 0.25 * 4 = 3 seconds.
        if (!pause_) {
            pause_ = numberIn(line, 0);
            if (line.size() > 1) {
                *pause_ += std::uniform_real_distribution<>()(chance_) * (numberIn(line, 1) - *pause_);
                logLine("tour: pausing for " + numberText(*pause_) + " s");
            }
        }
        return waited() >= *pause_;
    }

    void fail(const std::string& why) {
        // An error can be noticed after the last line, when there is no line left to name.
        const TourLine line = next_ < lines_.size() ? lines_[next_] : TourLine{.place = "at its end"};
        logLine("tour failed: " + line.place + ": " + line.word + " " + join(line.arguments, " ") + ": " + why);
        logLine("on the screen: " + replaced(search::words(), "\n", " | "));
        // Comes before the picture, since savePicture() throws when it can't write and the tour
        // should be over by then.
        finish(1);
        savePicture("failed");
    }

    void finish(int code) {
        running_.end();
        Loop::get().quit(code);
    }

    Scope running_;
    std::vector<TourLine> lines_;
    size_t next_ = 0;
    // Patience is in seconds; start() sets it to 30, and a script can change it for the lines that
    // follow.
    double patience_ = 0, speed_ = 0;
    std::mt19937 chance_;
    int errorsBefore_ = 0;

    // Of the line being played.
    Ms since_{};
    std::optional<Point> spot_;
    std::optional<double> pause_;
    int moves_ = 0;
};

} // namespace

void savePicture(const std::string& name) {
    const char* folder = std::getenv("ZIZOD_PICTURES");
    const Path file = Path(folder ? folder : "build/pictures") / (name + ".png");
    // Throwing makes the word "picture" fail the tour instead of leaving a gap among its pictures.
    if (!files::write(file, writePng(Stage::get().capture()))) throw std::runtime_error("can't write " + file.string());
}

void startTour(const std::string& file, std::function<bool()> awaitsServer) {
    Tour::get().start(file, std::move(awaitsServer));
}

// Replaces a word of the same name, built in or not. start() leaves the words alone, so they can
// be added before it.
void addTourWord(const std::string& word, TourWord action) { Tour::get().words[word] = std::move(action); }

} // namespace zizod
