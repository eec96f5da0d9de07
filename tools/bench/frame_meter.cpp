#include "frame_meter.h"

#include "bench.h"
#include "platform/files.h"
#include "platform/loop.h"

#include <GLES3/gl3.h>
#include <dlfcn.h>
#include <sys/inotify.h>
#include <unistd.h>

namespace {

bool driverRests = false;
double secondsInDriver = 0;

double threadSeconds() { return zizod::bench::clockSeconds(CLOCK_THREAD_CPUTIME_ID); }

void inDriver(auto* call, auto... arguments) {
    if (!driverRests) return call(arguments...);
    const double start = threadSeconds();
    call(arguments...);
    secondsInDriver += threadSeconds() - start;
}

template<class Function> Function* ofTheDriver(const char* name) {
    return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, name));
}

} // namespace

// The calls by which the renderer fills and sends pixels. In this program they stand before the driver's own.

void glDrawRangeElements(GLenum mode, GLuint start, GLuint end, GLsizei count, GLenum type, const void* indices) {
    static const auto draw = ofTheDriver<decltype(glDrawRangeElements)>("glDrawRangeElements");
    if (!driverRests) draw(mode, start, end, count, type, indices);
}

void glClear(GLbitfield buffers) {
    static const auto clear = ofTheDriver<decltype(glClear)>("glClear");
    if (!driverRests) clear(buffers);
}

void glTexStorage3D(GLenum target, GLsizei levels, GLenum format, GLsizei width, GLsizei height, GLsizei depth) {
    static const auto reserve = ofTheDriver<decltype(glTexStorage3D)>("glTexStorage3D");
    inDriver(reserve, target, levels, format, width, height, depth);
}

void glTexSubImage3D(GLenum target, GLint level, GLint x, GLint y, GLint z, GLsizei width, GLsizei height,
                     GLsizei depth, GLenum format, GLenum type, const void* pixels) {
    static const auto send = ofTheDriver<decltype(glTexSubImage3D)>("glTexSubImage3D");
    inDriver(send, target, level, x, y, z, width, height, depth, format, type, pixels);
}

namespace zizod::bench {

FrameMeter::FrameMeter() { driverRests = true; }

FrameMeter::~FrameMeter() { driverRests = false; }

double FrameMeter::frame() {
    secondsInDriver = 0;
    const double start = threadSeconds();
    Loop::get().step(1.0 / 60);
    return threadSeconds() - start - secondsInDriver;
}

FileWatch::FileWatch() : events_(inotify_init1(IN_NONBLOCK)) {
    std::vector<Path> folders = {files::locate("res")};
    for (const auto& entry : std::filesystem::recursive_directory_iterator(
             folders[0], std::filesystem::directory_options::follow_directory_symlink))
        if (entry.is_directory()) folders.push_back(entry.path());
    for (const Path& folder : folders) {
        const int watch = inotify_add_watch(events_, folder.c_str(), IN_OPEN);
        if (watch < 0) throw std::runtime_error("Can't watch " + folder.string());
        folders_[watch] = folder.string() + "/";
    }
}

FileWatch::~FileWatch() { close(events_); }

std::vector<std::string> FileWatch::opened() const {
    std::vector<std::string> names;
    alignas(inotify_event) char buffer[4096];
    for (ssize_t size; (size = read(events_, buffer, sizeof buffer)) > 0;)
        for (ssize_t at = 0; at < size;) {
            const auto& event = *reinterpret_cast<const inotify_event*>(buffer + at);
            if (event.len > 0 && !(event.mask & IN_ISDIR)) names.push_back(folders_.at(event.wd) + event.name);
            at += sizeof event + event.len;
        }
    return names;
}

} // namespace zizod::bench
