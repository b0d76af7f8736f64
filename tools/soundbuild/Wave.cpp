#include "Wave.h"

#include <cstdio>
#include <numeric>

#include <vorbis/vorbisenc.h>

namespace soundbuild {

void Sound::Resize(size_t size)
{
    for (auto& channel : channels)
        channel.resize(size);
}

void Sound::Scale(double factor)
{
    for (auto& channel : channels)
        for (auto& sample : channel)
            sample *= float(factor);
}

float Sound::Peak() const
{
    float peak = 0;
    for (auto const& channel : channels)
        for (float sample : channel)
            peak = std::max(peak, std::abs(sample));
    return peak;
}

float Filter::Run(Kind kind, double frequency, double resonance, float in)
{
    double g = std::tan(std::numbers::pi * std::clamp(frequency, 10.0, Rate * 0.45) / Rate), k = 1 / resonance;
    double high = (in - (g + k) * first - second) / (1 + g * (g + k));
    double band = g * high + first, low = g * band + second;
    first = g * high + band;
    second = g * band + low;
    return float(kind == Low ? low : kind == Band ? band * k : high);
}

void AddRoom(Sound& sound, double size, double amount, double damping)
{
    constexpr std::array lengths{1087, 1283, 1447, 1663, 1889, 2129, 2393, 2677};
    constexpr size_t count = lengths.size();
    std::array<std::vector<float>, count> lines;
    std::array<float, count> feedback{}, lows{};
    for (size_t i = 0; i < count; ++i)
    {
        lines[i].resize(lengths[i]);
        feedback[i] = float(std::pow(10, -3.0 * lengths[i] / (size * Rate)));
    }
    size_t dry = sound.Size();
    sound.Resize(dry + size_t(size * Rate));
    for (size_t frame = 0; frame < sound.Size(); ++frame)
    {
        std::array<float, count> out;
        float sum = 0;
        for (size_t i = 0; i < count; ++i)
        {
            float& end = lines[i][frame % lengths[i]];
            lows[i] += float(1 - damping) * (end - lows[i]);
            out[i] = lows[i] * feedback[i];
            sum += out[i];
        }
        for (size_t i = 0; i < count; ++i)
            lines[i][frame % lengths[i]] = out[i] - sum * 2 / count + sound.channels[i % 2][frame];
        for (size_t side = 0; side < 2; ++side)
            sound.channels[side][frame] += float(amount) * (out[side] + out[side + 2] - out[side + 4] - out[side + 6]);
    }
}

/// Loudness after ITU-R BS.1770: the mean of what is not silence, or the loudest fifth of a second.
static double Loudness(Sound const& sound, bool isLong)
{
    size_t step = Rate / 20, span = isLong ? 8 : 4;
    std::vector<double> powers(sound.Size() / step + span + 1);
    for (auto const& channel : sound.channels)
    {
        double a1 = 0, a2 = 0, b1 = 0, b2 = 0;
        for (size_t i = 0; i < channel.size(); ++i)
        {
            double a = channel[i] + 1.69065929318241 * a1 - 0.73248077421585 * a2;
            double shelf = 1.53512485958697 * a - 2.69169618940638 * a1 + 1.19839281085285 * a2;
            a2 = a1, a1 = a;
            double b = shelf + 1.99004745483398 * b1 - 0.99007225036621 * b2;
            double out = b - 2 * b1 + b2;
            b2 = b1, b1 = b;
            powers[i / step] += out * out / step;
        }
    }
    std::vector<double> blocks;
    for (size_t i = 0; i + span <= powers.size(); ++i)
    {
        double sum = 0;
        for (size_t j = 0; j < span; ++j)
            sum += powers[i + j] / span;
        blocks.push_back(sum);
    }
    auto toLufs = [](double power) { return -0.691 + 10 * std::log10(power + 1e-12); };
    if (!isLong)
        return toLufs(*std::ranges::max_element(blocks));
    double gate = 1e-7;
    for (int pass = 0; pass < 2; ++pass)
    {
        double sum = 0;
        int count = 0;
        for (double block : blocks)
            if (block > gate)
                sum += block, count++;
        if (count == 0)
            break;
        if (pass == 1)
            return toLufs(sum / count);
        gate = std::max(gate, sum / count / 10);
    }
    return -70;
}

/// Turns peaks down a few milliseconds before they come.
static void Limit(Sound& sound, float ceiling)
{
    constexpr size_t ahead = Rate / 250;
    size_t size = sound.Size();
    std::vector<float> gains(size + 2 * ahead, 1);
    for (size_t i = 0; i < size; ++i)
    {
        float peak = std::max(std::abs(sound.channels[0][i]), std::abs(sound.channels[1][i]));
        if (peak > ceiling)
            for (size_t j = i; j <= i + 2 * ahead; ++j)
                gains[j] = std::min(gains[j], ceiling / peak);
    }
    double sum = 0;
    for (size_t i = 0; i < size + 2 * ahead; ++i)
    {
        sum += gains[i];
        if (i < 2 * ahead)
            continue;
        for (auto& channel : sound.channels)
            channel[i - 2 * ahead] *= float(sum / (2 * ahead + 1));
        sum -= gains[i - 2 * ahead];
    }
}

void Level(Sound& sound, double loudness, bool isLong)
{
    constexpr float ceiling = 0.68f;  // The compressed file rises above it.
    for (int pass = 0; pass < 2; ++pass)
    {
        sound.Scale(FromDecibel(loudness - Loudness(sound, isLong)));
        // More than this would take the weight from hits.
        if (float peak = sound.Peak(); peak > ceiling * 2)
            sound.Scale(ceiling * 2 / peak);
        Limit(sound, ceiling);
    }
}

void Fade(Sound& sound, double in, double out)
{
    size_t size = sound.Size();
    for (auto& channel : sound.channels)
    {
        for (size_t i = 0; i < std::min(size, size_t(in * Rate)); ++i)
            channel[i] *= float(i / (in * Rate));
        for (size_t i = 0; i < std::min(size, size_t(out * Rate)); ++i)
            channel[size - 1 - i] *= float(i / (out * Rate));
    }
}

void Trim(Sound& sound)
{
    float silence = sound.Peak() * 0.003f;
    size_t end = sound.Size();
    while (end > 0 && std::abs(sound.channels[0][end - 1]) < silence && std::abs(sound.channels[1][end - 1]) < silence)
        end--;
    sound.Resize(end);
    Fade(sound, 0.0005, std::min(0.1, end * 0.2 / Rate));
}

/// How alike two stretches of a channel are: 1 for the same notes, 0 for noise.
static double Likeness(float const* first, float const* second, int size)
{
    double const both = std::inner_product(first, first + size, second, 0.0);
    double const each = std::inner_product(first, first + size, first, 0.0) * std::inner_product(second, second + size, second, 0.0);
    return std::max(0.0, both / std::sqrt(each + 1e-12));
}

void CloseLoop(Sound& sound, int start, int blend)
{
    if (start < blend || long(sound.Size()) - start < blend)
        throw std::runtime_error("it is too short to go round like this");
    sound.loopStart = start;
    for (auto& channel : sound.channels)
    {
        float const* before = channel.data() + start - blend;
        float* end = channel.data() + channel.size() - blend;
        double const strange = 1 - Likeness(before, end, blend);
        for (int i = 0; i < blend; ++i)
        {
            double const share = double(i + 1) / blend;
            double const lost = 2 * share * (1 - share) * strange;  // two noises are quieter while they mix
            end[i] = float(std::lerp(end[i], before[i], share) / std::sqrt(1 - lost));
        }
    }
}

void WriteOgg(Sound const& sound, Path const& path, float quality)
{
    std::filesystem::create_directories(path.parent_path());
    std::unique_ptr<FILE, int (*)(FILE*)> file(fopen(path.c_str(), "wb"), fclose);
    if (!file)
        throw std::runtime_error("cannot write " + path.string());
    vorbis_info info;
    vorbis_comment comment;
    vorbis_dsp_state state;
    vorbis_block block;
    ogg_stream_state stream;
    vorbis_info_init(&info);
    vorbis_encode_init_vbr(&info, 2, Rate, quality);
    vorbis_comment_init(&comment);
    if (sound.loopStart >= 0)
    {
        vorbis_comment_add_tag(&comment, "LOOPSTART", std::to_string(sound.loopStart).c_str());
        vorbis_comment_add_tag(&comment, "LOOPLENGTH", std::to_string(sound.Size() - sound.loopStart).c_str());
    }
    for (auto const& [seconds, name] : sound.marks)
        vorbis_comment_add_tag(&comment, "MARK", fmt::format("{:.3f} {}", seconds, name).c_str());
    vorbis_analysis_init(&state, &info);
    vorbis_block_init(&state, &block);
    ogg_stream_init(&stream, 1);

    ogg_page page;
    auto write = [&] {
        fwrite(page.header, 1, page.header_len, file.get());
        fwrite(page.body, 1, page.body_len, file.get());
    };
    std::array<ogg_packet, 3> headers;
    vorbis_analysis_headerout(&state, &comment, &headers[0], &headers[1], &headers[2]);
    for (auto& header : headers)
        ogg_stream_packetin(&stream, &header);
    while (ogg_stream_flush(&stream, &page))
        write();
    constexpr size_t chunk = 4096;
    for (size_t start = 0, count = 1; count > 0; start += count)
    {
        // The last call has no frames, which ends the stream.
        count = std::min(chunk, sound.Size() - start);
        if (count > 0)
        {
            float** buffer = vorbis_analysis_buffer(&state, chunk);
            for (size_t side = 0; side < 2; ++side)
                std::copy_n(sound.channels[side].begin() + start, count, buffer[side]);
        }
        vorbis_analysis_wrote(&state, int(count));
        while (vorbis_analysis_blockout(&state, &block) == 1)
        {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            ogg_packet packet;
            while (vorbis_bitrate_flushpacket(&state, &packet))
            {
                ogg_stream_packetin(&stream, &packet);
                while (ogg_stream_pageout(&stream, &page))
                    write();
            }
        }
    }
    while (ogg_stream_flush(&stream, &page))
        write();
    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&state);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
}

}
