#pragma once

#include <string_view>

/// What tools/fuzz/run feeds with random input, and the tests with the corpus. Refusing the input is fine; each throws
/// only when it finds a fault.
namespace zizod::fuzz {

void packets(std::string_view input);
void amf(std::string_view input);
void inflater(std::string_view input);

} // namespace zizod::fuzz
