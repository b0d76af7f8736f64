#include "utility/Rijndael.h"

#include "utility/Cipher.h"

namespace Extensions::Rijndael256 {

namespace {

constexpr int Rounds = 14;
constexpr int Columns = BlockSize / 4;
constexpr int RowShifts[] = {0, 1, 3, 4};

using Table = std::array<uint8_t, 256>;

constexpr uint8_t Double(uint8_t value)
{
    return uint8_t(value << 1 ^ (value & 0x80 ? 0x1b : 0));
}

constexpr uint8_t Multiply(uint8_t a, uint8_t b)
{
    uint8_t product = 0;
    for (; b; b >>= 1, a = Double(a))
        if (b & 1)
            product ^= a;
    return product;
}

constexpr Table Substitutes = [] {
    Table table{};
    uint8_t value = 1, inverse = 1;
    do
    {
        value = Multiply(value, 3);
        inverse = Multiply(inverse, 0xf6);
        uint8_t mixed = inverse;
        for (int shift = 1; shift <= 4; ++shift)
            mixed ^= std::rotl(inverse, shift);
        table[value] = mixed ^ 0x63;
    } while (value != 1);
    table[0] = 0x63;
    return table;
}();

constexpr Table Inverse(Table const& table)
{
    Table inverse{};
    for (int i = 0; i < 256; ++i)
        inverse[table[i]] = uint8_t(i);
    return inverse;
}

constexpr Table Originals = Inverse(Substitutes);

class Schedule
{
public:
    explicit Schedule(ByteView key)
    {
        std::ranges::copy(key, words.begin()->begin());
        uint8_t round = 1;
        for (size_t i = Columns; i < words.size(); ++i)
        {
            auto word = words[i - 1];
            if (i % Columns == 0)
                std::ranges::rotate(word, word.begin() + 1);
            if (i % (Columns / 2) == 0)
                for (auto& byte : word)
                    byte = Substitutes[byte];
            if (i % Columns == 0)
                word[0] ^= std::exchange(round, Double(round));
            for (int row = 0; row < 4; ++row)
                words[i][row] = words[i - Columns][row] ^ word[row];
        }
    }

    void AddTo(Block& block, int round) const
    {
        for (size_t i = 0; i < BlockSize; ++i)
            block[i] ^= words[size_t(round) * Columns + i / 4][i % 4];
    }

private:
    std::array<std::array<uint8_t, 4>, Columns * (Rounds + 1)> words;
};

void ShiftRows(Block& block, int direction)
{
    auto source = block;
    for (int column = 0; column < Columns; ++column)
        for (int row = 0; row < 4; ++row)
            block[column * 4 + row] = source[(column + Columns + direction * RowShifts[row]) % Columns * 4 + row];
}

void MixColumns(Block& block, std::array<uint8_t, 4> factors)
{
    auto source = block;
    for (int i = 0; i < int(BlockSize); ++i)
    {
        block[i] = 0;
        for (int other = 0; other < 4; ++other)
            block[i] ^= Multiply(source[i / 4 * 4 + other], factors[(other - i % 4 + 4) % 4]);
    }
}

void Replace(Block& block, Table const& table)
{
    for (auto& byte : block)
        byte = table[byte];
}

void EncryptBlock(Block& block, Schedule const& schedule)
{
    schedule.AddTo(block, 0);
    for (int round = 1; round <= Rounds; ++round)
    {
        Replace(block, Substitutes);
        ShiftRows(block, 1);
        if (round < Rounds)
            MixColumns(block, {2, 3, 1, 1});
        schedule.AddTo(block, round);
    }
}

void DecryptBlock(Block& block, Schedule const& schedule)
{
    for (int round = Rounds; round >= 1; --round)
    {
        schedule.AddTo(block, round);
        if (round < Rounds)
            MixColumns(block, {14, 11, 13, 9});
        ShiftRows(block, -1);
        Replace(block, Originals);
    }
    schedule.AddTo(block, 0);
}

void Combine(Block& block, ByteView other)
{
    for (size_t i = 0; i < BlockSize; ++i)
        block[i] ^= other[i];
}

void CheckSizes(ByteView iv, ByteView key)
{
    if (iv.size() != BlockSize || key.size() != BlockSize)
        throw std::invalid_argument("key and IV have 32 bytes each");
}

}

Bytes Encrypt(ByteView content, ByteView iv, ByteView key)
{
    CheckSizes(iv, key);
    Schedule schedule(key);

    size_t padding = BlockSize - content.size() % BlockSize;
    Bytes output(content.begin(), content.end());
    output.insert(output.end(), padding, uint8_t(padding));

    Block block;
    std::ranges::copy(iv, block.begin());
    for (size_t start = 0; start < output.size(); start += BlockSize)
    {
        Combine(block, ByteView(output).subspan(start));
        EncryptBlock(block, schedule);
        std::ranges::copy(block, output.begin() + ptrdiff_t(start));
    }
    return output;
}

Bytes Decrypt(ByteView ciphertext, ByteView iv, ByteView key)
{
    CheckSizes(iv, key);
    Schedule schedule(key);

    if (ciphertext.empty() || ciphertext.size() % BlockSize != 0)
        throw CipherError("the content is not made of whole blocks");

    Bytes output;
    output.reserve(ciphertext.size());
    for (ByteView previous = iv; !ciphertext.empty(); ciphertext = ciphertext.subspan(BlockSize))
    {
        Block block;
        std::copy_n(ciphertext.begin(), BlockSize, block.begin());
        DecryptBlock(block, schedule);
        Combine(block, previous);
        output.insert(output.end(), block.begin(), block.end());
        previous = ciphertext;
    }

    size_t padding = output.back();
    auto isPadding = [&](uint8_t byte) { return byte == padding; };
    if (padding == 0 || padding > BlockSize || !std::ranges::all_of(ByteView(output).last(padding), isPadding))
        throw CipherError("the content does not decipher under this key");
    output.resize(output.size() - padding);
    return output;
}

}
