/*
 * Hands each libFuzzer input to the function that the TARGET macro names at compile time.
 */
#include "fuzz_chat.h"
#include "fuzz_targets.h"

#include <cstdint>

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    zizod::fuzz::TARGET({reinterpret_cast<const char*>(data), size});
    return 0;
}
