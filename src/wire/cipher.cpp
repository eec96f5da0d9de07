#include "wire/cipher.h"

#include <algorithm>
#include <numeric>
#include <random>
#include <stdexcept>

namespace zizod {
namespace {

using Words = std::vector<uint32_t>;

constexpr uint32_t DELTA = 0x9E3779B9;

Words toWords(std::string_view bytes) {
    Words words((bytes.size() + 3) / 4);
    for (size_t k = 0; k < bytes.size(); ++k) words[k / 4] |= uint32_t{static_cast<uint8_t>(bytes[k])} << 8 * (k % 4);
    return words;
}

Bytes toBytes(const Words& words, size_t count) {
    Bytes bytes(count, '\0');
    for (size_t k = 0; k < count; ++k) bytes[k] = static_cast<char>(words[k / 4] >> 8 * (k % 4));
    return bytes;
}

Words keyWords(std::string_view key) {
    Words words = toWords(key);
    words.resize(4);
    return words;
}

uint32_t cycles(const Words& block) { return 6 + 52 / block.size(); }

/// What a cycle adds to the word at `p`, from its two neighbours.
uint32_t mix(const Words& block, size_t p, uint32_t sum, const Words& key) {
    const uint32_t z = block[(p + block.size() - 1) % block.size()], y = block[(p + 1) % block.size()];
    return ((z >> 5 ^ y << 2) + (y >> 3 ^ z << 4)) ^ ((sum ^ y) + (key[(p ^ sum >> 2) & 3] ^ z));
}

} // namespace

ARC4::ARC4(std::string_view key) : state_(256) {
    if (key.empty()) throw std::invalid_argument("the connector key is not set");
    std::iota(state_.begin(), state_.end(), 0);
    uint8_t j = 0;
    for (size_t i = 0; i < state_.size(); ++i) {
        j += state_[i] + static_cast<uint8_t>(key[i % key.size()]);
        std::swap(state_[i], state_[j]);
    }
}

void ARC4::apply(std::span<char> frame) {
    if (state_.empty()) throw std::logic_error("the cipher has been disposed");
    while (stream_.size() < frame.size()) {
        j_ += state_[++i_];
        std::swap(state_[i_], state_[j_]);
        stream_ += static_cast<char>(state_[(state_[i_] + state_[j_]) & 0xFF]);
    }
    const char* key = stream_.data();
    for (char& byte : frame) byte ^= *key++;
}

void ARC4::dispose() {
    std::random_device noise;
    std::ranges::generate(state_, std::ref(noise));
    std::ranges::generate(stream_, std::ref(noise));
    state_.clear();
    stream_.clear();
    i_ = j_ = 0;
}

Bytes XXTEA::encrypt(std::string_view data, std::string_view key) {
    if (data.empty()) return {};
    Words block = toWords(data);
    block.push_back(data.size());
    const Words secret = keyWords(key);
    for (uint32_t cycle = 1; cycle <= cycles(block); ++cycle)
        for (size_t p = 0; p < block.size(); ++p) block[p] += mix(block, p, cycle * DELTA, secret);
    return toBytes(block, 4 * block.size());
}

std::optional<Bytes> XXTEA::decrypt(std::string_view data, std::string_view key) {
    if (data.empty()) return Bytes();
    Words block = toWords(data);
    const Words secret = keyWords(key);
    for (uint32_t cycle = block.size() > 1 ? cycles(block) : 0; cycle > 0; --cycle)
        for (size_t p = block.size(); p-- > 0;) block[p] -= mix(block, p, cycle * DELTA, secret);
    if (block.back() > 4 * block.size()) return {};
    return toBytes(block, block.back());
}

Bytes CryptUtils::encrypt(CryptMethod method, Bytes data, std::string_view key) {
    if (method != CryptMethod::RC4) return XXTEA::encrypt(data, key);
    ARC4(key).apply(data);
    return data;
}

std::optional<Bytes> CryptUtils::decrypt(CryptMethod method, Bytes data, std::string_view key) {
    return method == CryptMethod::RC4 ? encrypt(method, std::move(data), key) : XXTEA::decrypt(data, key);
}

} // namespace zizod
