#include "utility/Base64.h"
#include "utility/Cipher.h"
#include "utility/CodecCheck.h"
#include "utility/Compression.h"
#include "utility/Hash.h"
#include "utility/Rijndael.h"

#include <gtest/gtest.h>

#include <numeric>

using namespace Extensions;

TEST(Codecs, MatchPublishedValues)
{
    EXPECT_EQ(Sha256("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    EXPECT_EQ(Sha1("abc"), "a9993e364706816aba3e25717850c26c9cd0d89d");
    EXPECT_EQ(Md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(Crc32("abc"), "352441c2");
    EXPECT_EQ(Crc32(""), "00000000");
    EXPECT_EQ(ToHexCode("abc"), "0x515350");

    struct { std::string_view plain, encoded; } const texts[] = {
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"foobar", "Zm9vYmFy"}, {"\xfb\xff", "+/8="}};
    for (auto const& [plain, encoded] : texts)
    {
        EXPECT_EQ(Base64::Encode(plain), encoded);
        EXPECT_EQ(AsText(Base64::Decode(encoded)), plain);
    }
    EXPECT_EQ(AsText(Base64::Decode("Zm9v\r\nYmFy\n")), "foobar");
    for (auto const* broken : {"Zg", "Zg=", "Z===", "Zg=a", "Zm9*", "="})
        EXPECT_THROW(Base64::Decode(broken), std::invalid_argument) << broken;
}

// printf 'attack at dawn' | openssl enc -aes-256-cbc -base64 -K 3031…6566 -iv 6665…3130
TEST(Cipher, AgreesWithTheOpensslProgram)
{
    AesCryptoKey key("0123456789abcdef0123456789abcdef", "fedcba9876543210");
    EXPECT_EQ(AESExtension::EncryptText("attack at dawn", key), "RDfWG2v0AglrJIc9iQqIMg==");
    EXPECT_EQ(AESExtension::DecryptText("RDfWG2v0AglrJIc9iQqIMg==", key), "attack at dawn");
}

TEST(Cipher, RestoresWhatItEnciphered)
{
    AesCryptoKey key("a password");
    EXPECT_EQ(key.Key().size(), 32u);
    EXPECT_FALSE(std::ranges::equal(key.Iv(), std::span(key.Key()).first(16)));

    for (size_t size : {1, 15, 16, 17, 100'000})
    {
        auto content = RandomBytes(size);
        EXPECT_EQ(AESExtension::Decrypt(AESExtension::Encrypt(content, key), AesCryptoKey("a password")), content);
    }
    EXPECT_TRUE(AESExtension::Encrypt("", key).empty());

    std::string everyByte(256, '\0');
    std::iota(everyByte.begin(), everyByte.end(), char(1));
    auto escaped = AESExtension::EncryptText(everyByte, key, true);
    EXPECT_EQ(escaped.find_first_of("+/"), std::string::npos);
    everyByte.pop_back();
    EXPECT_EQ(AESExtension::DecryptText(escaped, key, true), everyByte) << "zeros at the end are dropped";
}

TEST(Cipher, RefusesWrongKeysAndDamagedContent)
{
    EXPECT_THROW(AesCryptoKey(""), std::invalid_argument);
    EXPECT_THROW(AesCryptoKey("", "fedcba9876543210"), std::invalid_argument);
    EXPECT_THROW(AesCryptoKey("too short", "fedcba9876543210"), std::invalid_argument);
    EXPECT_THROW(AesCryptoKey("0123456789abcdef", "short"), std::invalid_argument);

    AesCryptoKey key("a password");
    auto ciphertext = AESExtension::Encrypt("a secret", key);
    EXPECT_THROW(AESExtension::Decrypt(ByteView(ciphertext).first(15), key), CipherError);
    EXPECT_THROW(AESExtension::Decrypt(ciphertext, AesCryptoKey("another")), CipherError);
}

TEST(Cipher, OfTheServerGivesNoneForOtherContent)
{
    std::string_view const key = "0123456789abcdef0123456789abcdef", iv = "fedcba9876543210";
    EXPECT_EQ(AES::Encrypt("", iv, key).size(), 16u);
    EXPECT_EQ(AES::Decrypt(AES::Encrypt("", iv, key), iv, key), Bytes());
    EXPECT_EQ(AES::Decrypt(Bytes(17), iv, key), std::nullopt);
    EXPECT_THROW(AES::Decrypt(Bytes(16), iv.substr(1), key), std::invalid_argument);

    EXPECT_EQ(AES::DecryptString(AES::EncryptString("three pilots", key, key), key, key), "three pilots");
    EXPECT_EQ(AES::DecryptString(Bytes(33), key, key), std::nullopt);
}

// The published test vector of the cipher's authors for blocks and keys of 256 bits.
TEST(Rijndael, EnciphersBlocksOf256Bits)
{
    auto bytes = [](std::string_view hex) {
        Bytes result;
        for (; !hex.empty(); hex.remove_prefix(2))
            result.push_back(uint8_t(std::stoi(std::string(hex.substr(0, 2)), nullptr, 16)));
        return result;
    };
    auto ciphertext = Rijndael256::Encrypt(bytes("3243f6a8885a308d313198a2e03707344a4093822299f31d0082efa98ec4e6c8"), Bytes(32),
                                           bytes("2b7e151628aed2a6abf7158809cf4f3c762e7160f38b4da56a784d9045190cfe"));
    EXPECT_EQ(ToHex(ByteView(ciphertext).first(32)), "a49406115dfb30a40418aafa4869b7c6a886ff31602a7dd19c889dc64f7e4e7a");
}

TEST(Compression, RestoresContentAndNoticesDamage)
{
    std::string text;
    for (int i = 0; i < 20'000; ++i)
        text += std::to_string(i * i % 1000);

    for (ByteView content : {ByteView(), ByteView(text)})
    {
        EXPECT_EQ(AsText(Deflate::Decompress(Deflate::Compress(content))), AsText(content));
        EXPECT_EQ(AsText(GZip::Decompress(GZip::Compress(content))), AsText(content));
    }
    auto packed = GZip::Compress(text);
    EXPECT_EQ(ToHex(ByteView(packed).first(2)), "1f8b");
    EXPECT_EQ(Deflate::Test("出撃"), "Deflate: 1:2 2:2 = True bin=8");
    EXPECT_TRUE(GZip::Decompress({}).empty());
    EXPECT_THROW(GZip::Decompress(ByteView(packed).first(packed.size() / 2)), std::runtime_error);
    packed[packed.size() / 2] ^= 1;
    EXPECT_THROW(GZip::Decompress(packed), std::runtime_error);
}
