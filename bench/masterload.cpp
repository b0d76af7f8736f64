// What it costs to load 200,000 master rows, beside what the libraries below take for their part of it.
#include "master/Table.h"
#include "platform/MessagePack.h"

#include <benchmark/benchmark.h>
#include <lz4.h>
#include <msgpack.hpp>
#include <openssl/evp.h>

using namespace ziz;
using namespace ziz::Master;

namespace {

// Writes one table file in memory, reads it many times over, and sets that against deciphering,
// decompressing and decoding done separately. Each part has input of its own, prepared before the
// measuring from the same rows. LoadAll repeats a step for the number of files, and Measure times
// that on the thread's processor clock and keeps the best run. The counters then show the times
// and two ratios.
constexpr int Files = 20, RowsEach = 10'000;

struct Unit
{
    int id = 0, nameId = 0, kind = 0, rarity = 0, cost = 0, attack = 0, defence = 0, stamina = 0, speed = 0, weaponId = 0;
    int skillId = 0, order = 0, limit = 0;
    float rate = 0, range = 0, angle = 0;
    bool isOpen = false, isEnemy = false;
    std::string asset, memo;

// One list for both codecs, so that they handle the same members; a new field has to be added here
// as well.
#define UNIT_MEMBERS id, nameId, kind, rarity, cost, attack, defence, stamina, speed, weaponId, skillId, order, limit, rate, \
    range, angle, isOpen, isEnemy, asset, memo
    FIELDS(Unit, UNIT_MEMBERS)
    MSGPACK_DEFINE_MAP(UNIT_MEMBERS)
};

struct UnitMaster : Table<UnitMaster, int, Unit>
{
    static constexpr std::string_view FileName = "UnitData";
};

std::vector<Unit> MakeUnits()
{
    std::vector<Unit> units(RowsEach);
    // Mixes short and long values, as the encoding spends more bytes on larger numbers: kind fits
    // in one, a skillId from 100,000 up takes five. Each asset is a different string, and two
    // memos in three are empty.
    for (int i = 0; i < RowsEach; ++i)
        units[i] = {.id = i, .nameId = i * 7, .kind = i % 5, .rarity = i % 4, .cost = i % 300, .attack = i * 31 % 9999,
                    .defence = i * 17 % 7777, .stamina = 100, .speed = i % 50, .weaponId = i % 1000, .skillId = 100'000 + i, .order = i,
                    .limit = -1, .rate = float(i) / 3, .range = 2, .angle = float(i), .isOpen = i % 2 == 0,
                    .asset = fmt::format("Unit/Model/unit_{}", i), .memo = i % 3 ? "" : "memo"};
    return units;
}

// Overwrites the same buffer at each call. The decompressing writes there too, but neither reads
// what the other left.
void Decipher(Bytes const& file, AesCryptoKey const& key, Bytes& plain)
{
    auto* context = EVP_CIPHER_CTX_new();
    int size = 0;
    EVP_DecryptInit_ex(context, EVP_aes_256_cbc(), nullptr, key.Key().data(), key.Iv().data());
    EVP_DecryptUpdate(context, plain.data(), &size, file.data(), int(file.size()));
    EVP_CIPHER_CTX_free(context);
}

double ThreadMilliseconds()
{
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

/// The processor time of the shortest of some runs.
template <class Work>
double Measure(Work work)
{
    // Other work on the machine can only lengthen a run, so the shortest is nearest to the true
    // cost. Infinity makes the first run count in any case.
    double shortest = INFINITY;
    for (int i = 0; i < 7; ++i)
    {
        auto start = ThreadMilliseconds();
        benchmark::DoNotOptimize(work());
        shortest = std::min(shortest, ThreadMilliseconds() - start);
    }
    return shortest;
}

/// Loads each file in turn and keeps what it gave until all are loaded.
template <class Load>
auto LoadAll(Load load)
{
    // Holding all results makes memory grow as it does when many tables stay loaded. They are
    // freed on return, which is still inside the measured time.
    std::vector<decltype(load())> all;
    for (int i = 0; i < Files; ++i)
        all.push_back(load());
    return all.size();
}

void LoadTables(benchmark::State& state)
{
    AesCryptoKey key("a password");
    UnitMaster table;
    table.SetRecords(MakeUnits());
    auto file = table.WriteFile(key);
    auto units = ToMessagePack(MakeUnits());

    // LZ4's bound for the worst case, so compressing can't run out of room. Only packedSize bytes
    // of it are filled, and decompressing needs that exact number.
    Bytes packed(size_t(LZ4_compressBound(int(units.size())))), plain(units.size());
    auto* from = reinterpret_cast<char*>(packed.data());
    auto* to = reinterpret_cast<char*>(plain.data());
    int packedSize = LZ4_compress_default(reinterpret_cast<char const*>(units.data()), from, int(units.size()), int(packed.size()));

    for (auto _ : state)
    {
        auto load = Measure([&] { return LoadAll([&] { return table.GetFileReader()(file, key); }); });
        // Decipher returns nothing, and LoadAll needs a value to store, hence the 0.
        auto decipher = Measure([&] { return LoadAll([&] { return Decipher(file, key, plain), 0; }); });
        auto decompress = Measure([&] { return LoadAll([&] { return LZ4_decompress_safe(from, to, packedSize, int(plain.size())); }); });
        auto codec = Measure([&] { return LoadAll([&] { return FromMessagePack<std::vector<Unit>>(units); }); });
        // Decodes the same bytes as the codec above, into the same type.
        auto library = Measure([&] {
            return LoadAll([&] {
                return msgpack::unpack(reinterpret_cast<char const*>(units.data()), units.size()).get().as<std::vector<Unit>>();
            });
        });

        state.counters["load_ms"] = load;
        state.counters["decipher_ms"] = decipher;
        state.counters["decompress_ms"] = decompress;
        state.counters["codec_ms"] = codec;
        // With 120 ms for loading and 30, 20 and 50 for the parts this gives 1.2: a fifth on top
        // of them.
        state.counters["load/parts"] = load / (decipher + decompress + codec);
        state.counters["library/codec"] = library / codec;
    }
}

// One iteration is enough, since Measure does its own repeating.
BENCHMARK(LoadTables)->Iterations(1)->Unit(benchmark::kMillisecond);

}
