/*
 * Takes the place of some graphics and file functions, to tell the game's own work from the
 * driver's and to hear which files are opened. Each replacement does its bookkeeping and passes
 * the call on, except that drawing and clearing are dropped while a FrameMeter lives. The meter,
 * the sums and the FileWatch share the variables below with the replacements.
 */
#include "frame_meter.h"

#include "bench.h"
#include "platform/files.h"
#include "platform/loop.h"

#include <GLES3/gl3.h>
#include <dlfcn.h>

#include <cstdio>
#include <map>
#include <mutex>
#include <span>
#include <utility>

namespace {

bool driverRests = false;
double secondsInDriver = 0;
double sendingSince = 0, secondsSending = 0;
std::map<GLuint, double> textureBytes; // Of all that the driver holds, by their names.

double threadSeconds() { return zizod::bench::clockSeconds(CLOCK_THREAD_CPUTIME_ID); }

// Times a call only while a meter lives, by the thread's processor time, so waiting doesn't count.
void inDriver(auto* call, auto... arguments) {
    if (!driverRests) return call(arguments...);
    const double start = threadSeconds();
    call(arguments...);
    secondsInDriver += threadSeconds() - start;
}

// RTLD_NEXT looks behind this program for the library's function; by its plain name a replacement
// would find itself and call itself forever.
template<class Function> Function* replaced(const char* name) {
    return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, name));
}

// Sounds are read by threads of their own.
std::mutex turn;
// Null while no FileWatch lives; guarded by turn, like the list it points to.
std::vector<std::string>* openedFiles = nullptr;

void noteOpening(const char* file) {
    const std::lock_guard mine(turn);
    if (openedFiles) openedFiles->push_back(file);
}

} // namespace

// What follows stands before the functions of the same names in the libraries.

// The calls by which the renderer fills and sends pixels.

void glDrawRangeElements(GLenum mode, GLuint start, GLuint end, GLsizei count, GLenum type, const void* indices) {
    static const auto draw = replaced<decltype(glDrawRangeElements)>("glDrawRangeElements");
    if (!driverRests) draw(mode, start, end, count, type, indices);
}

void glClear(GLbitfield buffers) {
    static const auto clear = replaced<decltype(glClear)>("glClear");
    if (!driverRests) clear(buffers);
}

void glTexStorage3D(GLenum target, GLsizei levels, GLenum format, GLsizei width, GLsizei height, GLsizei depth) {
    GLint name = 0;
    glGetIntegerv(GL_TEXTURE_BINDING_2D_ARRAY, &name);
    // Counts four bytes a pixel and the first level only, so one layer of 1024 by 1024 makes
    // 4,194,304 bytes. They are put down to the texture bound at this moment.
    textureBytes[name] = 4.0 * width * height * depth;
    static const auto reserve = replaced<decltype(glTexStorage3D)>("glTexStorage3D");
    inDriver(reserve, target, levels, format, width, height, depth);
}

void glDeleteTextures(GLsizei count, const GLuint* names) {
    static const auto destroy = replaced<decltype(glDeleteTextures)>("glDeleteTextures");
    for (const GLuint name : std::span(names, count)) textureBytes.erase(name);
    destroy(count, names);
}

/// A picture is unpacked, and sent by some calls, after this one.
void glPixelStorei(GLenum name, GLint value) {
    static const auto store = replaced<decltype(glPixelStorei)>("glPixelStorei");
    sendingSince = threadSeconds();
    store(name, value);
}

void glTexSubImage3D(GLenum target, GLint level, GLint x, GLint y, GLint z, GLsizei width, GLsizei height,
                     GLsizei depth, GLenum format, GLenum type, const void* pixels) {
    static const auto send = replaced<decltype(glTexSubImage3D)>("glTexSubImage3D");
    inDriver(send, target, level, x, y, z, width, height, depth, format, type, pixels);
    const double now = threadSeconds();
    // Starts the clock again for the next send: with a start at 1.0 and sends that end at 1.2 and
    // 1.5, 0.2 and 0.3 are added, and nothing twice.
    secondsSending += now - std::exchange(sendingSince, now);
}

// Streams open their files by these, and so does SDL.

FILE* fopen(const char* file, const char* mode) {
    static const auto open = replaced<decltype(fopen)>("fopen");
    // Noted before the attempt, so files that can't be opened are in the list too.
    noteOpening(file);
    return open(file, mode);
}

FILE* fopen64(const char* file, const char* mode) {
    static const auto open = replaced<decltype(fopen64)>("fopen64");
    noteOpening(file);
    return open(file, mode);
}

namespace zizod::bench {

FrameMeter::FrameMeter() { driverRests = true; }

FrameMeter::~FrameMeter() { driverRests = false; }

double FrameMeter::frame() {
    secondsInDriver = 0;
    const double start = threadSeconds();
    Loop::get().step(1.0 / 60);
    // Of 5 ms with 2 ms in the driver, 3 ms remain.
    return threadSeconds() - start - secondsInDriver;
}

double secondsOfSending() { return secondsSending; }

double bytesOfTextures() {
    double all = 0;
    for (const auto& [name, bytes] : textureBytes) all += bytes;
    return all;
}

FileWatch::FileWatch() {
    const std::lock_guard mine(turn);
    openedFiles = &opened_;
}

FileWatch::~FileWatch() {
    // Waits for a thread that is just noting a file, so the list isn't destroyed under it.
    const std::lock_guard mine(turn);
    openedFiles = nullptr;
}

std::vector<std::string> FileWatch::opened() {
    const std::lock_guard mine(turn);
    const std::string resources = files::locate("res/");
    // The comparison is by text, so only names spelled with the located folder in front are kept.
    std::erase_if(opened_, [&](const std::string& file) { return !file.starts_with(resources); });
    return std::exchange(opened_, {});
}

} // namespace zizod::bench
