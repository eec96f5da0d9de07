#include "wire/record.h"

#include <array>
#include <new>
#include <utility>

#ifndef __has_feature
#define __has_feature(feature) 0
#endif

namespace zizod {
namespace {

// The sanitizer can only tell a use of a freed record when nothing else takes its place at once.
#if defined(__SANITIZE_ADDRESS__) || __has_feature(address_sanitizer)
constexpr size_t MOST_SPARE_BYTES = 0;
#else
constexpr size_t MOST_SPARE_BYTES = 2 << 20;
#endif

constexpr size_t LARGEST_SPARE = 1024;

struct Spare {
    Spare* next;
};

/// By size. Like the counts of references, these belong to the loop's thread.
constinit std::array<Spare*, LARGEST_SPARE / alignof(Record) + 1> spares{};
constinit size_t spareBytes = 0;

Spare*& sparesOf(size_t size) { return spares[size / alignof(Record)]; }

} // namespace

void* Record::operator new(size_t size) {
    if (size > LARGEST_SPARE || !sparesOf(size)) return ::operator new(size);
    spareBytes -= size;
    return std::exchange(sparesOf(size), sparesOf(size)->next);
}

void Record::operator delete(void* room, size_t size) {
    if (size > LARGEST_SPARE || spareBytes + size > MOST_SPARE_BYTES) return ::operator delete(room);
    spareBytes += size;
    sparesOf(size) = ::new (room) Spare{sparesOf(size)};
}

} // namespace zizod
