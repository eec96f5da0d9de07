/*
 * Pins the ciphers, the packet layout and the framing to bytes written out by hand, so that a
 * mistake made alike in writing and reading can't hide. The cipher tests come first, since the
 * frame tests use the RC4 cipher to build what they expect. Packets are written, read back and
 * written again; Frames gets its stream in pieces and with damaged parts.
 */
#include "hex.h"
#include "wire/frames.h"
#include "wire/record_type.h"

#include <gtest/gtest.h>

namespace zizod {
namespace {

TEST(Cipher, BothAgreeWithTheirPublishedVectors) {
    EXPECT_EQ(CryptUtils::encrypt(CryptMethod::RC4, "Plaintext", "Key"), hex("BB F3 16 E8 D9 40 AF 0A D3"));

    // This is the published cipher text of two zero words, the last of which is taken as the length.
    EXPECT_EQ(XXTEA::decrypt(hex("AB 04 37 05 80 8C 5D 57"), Bytes(16, '\0')), "");
    // The key has 20 letters on one side and their first 16 on the other, so bytes beyond the
    // sixteenth must not count.
    for (const Bytes plain : {"", "a", "12345", "a text that is longer than one cycle is wide"})
        EXPECT_EQ(XXTEA::decrypt(XXTEA::encrypt(plain, "abcdefghijklmnopqrst"), "abcdefghijklmnop"), plain);
    // Five bytes fill two words and the length takes a third, so 12 bytes come out.
    EXPECT_EQ(CryptUtils::encrypt(CryptMethod::XXTEA, "12345", "abcdefghijklmnopqrst"),
              hex("4F 64 6B AB 28 91 F4 FA 49 E5 4C 3E"));
    EXPECT_EQ(CryptUtils::decrypt(CryptMethod::XXTEA, XXTEA::encrypt("12345", "key"), "other"), std::nullopt);
}

TEST(Cipher, ADisposedOneLetsNothingThrough) {
    ARC4 cipher("Key");
    Bytes frame = "Plaintext";
    cipher.apply(frame);
    cipher.dispose();
    EXPECT_THROW(cipher.apply(frame), std::logic_error);
}

TEST(Packet, EveryKindHasItsPrescribedBytes) {
    struct Case {
        Packet::Body body;
        const char *lengthAndType, *bytes;
    };
    // The length counts its own four bytes: with the type and the two numbers an empty body makes
    // 14, or 0E, and the three bytes of "02 61 62" make it 17, or 11.
    const Case cases[] = {
        {GenericResponse(), "0E 00 01", ""},
        {SSLOpenRequest{.key = "ab"}, "11 00 02", "02 61 62"},
        {SSLOpenResponse{.result = 9, .key = "a"}, "11 00 03", "09 02 61"},
        {Forward{"ab"}, "10 00 04", "61 62"},
        {JoinRequest{7}, "13 00 07", "00 00 00 07 00"},
        {JoinResponse{1, 7, ConnectorStatus::DISCONNECT, "a", 258, "b"}, "1C 00 08",
         "01 00 00 00 07 FF 00 01 61 00 00 01 02 62"},
        {KeepaliveRequest(), "0E 00 09", ""},
        {StatusNotify{ConnectorStatus::LOGGED_IN, "a"}, "10 00 0B", "03 61"},
        {LeaveRequest(), "0E 00 0C", ""},
        {LeaveNotify{"a"}, "0F 00 0D", "61"},
        {ServiceQueryRequest{"星"}, "11 00 12", "E6 98 9F"},
        {ServiceQueryResponse{"a", ""}, "17 00 13", "00 00 00 01 61 00 00 00 00"},
    };
    for (const Case& one : cases) {
        const Bytes bytes = hex("00 00 00") + hex(one.lengthAndType) + hex("00 00 00 07 00 00 00 03") + hex(one.bytes);
        EXPECT_EQ(writePacket({7, 3, one.body}), bytes) << one.lengthAndType;
        EXPECT_EQ(writePacket(readPacket(bytes)), bytes) << one.lengthAndType;
    }
}

TEST(Frames, EachEncipheredFrameStartsTheKeyStreamAnew) {
    Frames frames;
    frames.encipher("Key");
    // If the key stream ran on from this frame, the keepalive below would come out otherwise than
    // when enciphered alone.
    frames.write({7, 3, Forward{"a longer one before"}});
    const Packet keepalive{7, 3, KeepaliveRequest()};
    const Bytes frame = hex("00 00 00 12") + CryptUtils::encrypt(CryptMethod::RC4, writePacket(keepalive), "Key");
    EXPECT_EQ(frames.write(keepalive), frame);

    // A frame has 18 bytes, so the second one lacks its last byte, and next() must hold it back
    // until that comes.
    frames.feed(frame + frame.substr(0, 17));
    EXPECT_EQ(frames.next()->oid, 7);
    EXPECT_FALSE(frames.next());
    frames.feed(frame.substr(17));
    EXPECT_EQ(frames.next()->type(), PacketType::KEEPALIVE);
}

TEST(Frames, ABadFrameIsSkippedAndAnImpossibleLengthIsTheEnd) {
    for (const char* bad : {"00 00 00 04", "00 00 00 0E 00 05 00 00 00 00 00 00 00 00",
                            "00 00 00 12 00 13 00 00 00 00 00 00 00 00 FF FF FF FF"}) {
        Frames frames;
        frames.feed(hex(bad) + writePacket({.body = LeaveNotify()}));
        EXPECT_THROW(frames.next(), BadMessage) << bad;
        EXPECT_EQ(frames.next()->type(), PacketType::LEAVE_NOTIFY);
    }
    // Nobody has to hold a megabyte for whoever hasn't even said hello.
    for (const char* hopeless : {"00 00 00 00", "00 00 00 03", "00 10 00 00", "7F FF FF FF"}) {
        // A length below four can't even cover itself, so there is no telling where the next frame
        // starts.
        Frames frames;
        frames.feed(hex(hopeless));
        EXPECT_THROW(frames.next(), BrokenStream) << hopeless;
    }
}

} // namespace
} // namespace zizod
