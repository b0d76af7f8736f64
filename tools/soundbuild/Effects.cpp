#include "Makers.h"

#include <random>

namespace soundbuild {

namespace {

/// How something sounds when it is struck: its tones, and how much sooner the high ones die.
struct Body
{
    std::vector<double> tones;
    double damping = 1;
    double beating = 0;  ///< Pairs of nearly equal tones make metal and glass alive.
};

std::map<std::string, Body> const bodies{
    {"wood", {{1, 2.57, 4.96, 7.3}, 1.2, 0}},
    {"skin", {{1, 1.59, 2.14, 2.3, 2.65, 2.92, 3.5}, 1.1, 0}},
    {"glass", {{1, 2.32, 4.25, 6.63, 9.38}, 0.9, 0.0015}},
    {"bell", {{0.5, 1, 1.19, 1.5, 2, 2.51, 2.66, 3.01, 4.1, 5.43}, 0.8, 0.0012}},
    {"blade", {{1, 2.756, 5.404, 8.933, 13.34}, 0.6, 0.004}},
    {"plate", {{1, 1.47, 2.09, 2.56, 3.39, 4.08, 4.87, 5.31, 6.14, 7.2, 8.2, 9.6, 11.3}, 0.7, 0.003}},
};

/// A setting's values over the length of a layer.
class Course
{
public:
    Course(Settings const& settings, std::string const& name, double otherwise = 0)
        : values(settings.Curve(name, otherwise)), isRatio(std::ranges::all_of(values, [](double value) { return value > 0; }))
    {
    }

    double At(double share) const
    {
        double place = std::clamp(share, 0.0, 1.0) * (values.size() - 1);
        size_t from = size_t(place), to = std::min(from + 1, values.size() - 1);
        if (from == to || values[from] == values[to])
            return values[from];
        return isRatio ? values[from] * std::pow(values[to] / values[from], place - from)
                       : std::lerp(values[from], values[to], place - from);
    }

private:
    std::vector<double> values;
    bool isRatio;
};

constexpr char const* wholeSettings = "loud room wet damp loop";
constexpr char const* layerSettings = "at gain times every each uneven pan attack hold decay rough pulse depth low band high q drive "
                                      "speed pitch waver rate fm index ring hard wide";

class Kitchen
{
public:
    explicit Kitchen(std::vector<Block> all) : blocks(std::move(all)) {}

    Sound Make(std::string const& name) const { return Make(*Find(name, blocks.size())); }

    std::string Text() const
    {
        std::string text;
        for (auto const& block : blocks)
            text += block.Text() + "\n";
        return text;
    }

private:
    /// A block may use those above it.
    Block const* Find(std::string const& name, size_t end) const
    {
        auto found = std::find_if(blocks.begin(), blocks.begin() + end, [&](Block const& block) { return block.name == name; });
        return found == blocks.begin() + end ? nullptr : &*found;
    }

    Sound Make(Block const& block) const
    {
        Sound sound;
        Settings whole;
        uint32_t seed = 2166136261;
        for (char letter : block.name)
            seed = (seed ^ uint8_t(letter)) * 16777619;
        std::mt19937 random(seed);
        for (auto const& line : block.lines)
            try
            {
                if (line.name == "all")
                    whole = Settings(line.rest, wholeSettings);
                else
                    AddLayer(sound, Find(line.name, &block - blocks.data()), line.name, Settings(line.rest, layerSettings), random);
            }
            catch (std::runtime_error const& problem)
            {
                line.Fail(problem.what());
            }
        if (whole.Has("room"))
            AddRoom(sound, whole.Number("room"), whole.Number("wet", 0.15), whole.Number("damp", 0.4));
        return sound;
    }

    void AddLayer(Sound& sound, Block const* recipe, std::string const& source, Settings const& settings, std::mt19937& random) const
    {
        Sound layer = Play(recipe, source, settings, random);
        Even(layer);
        double gain = settings.Number("gain"), uneven = settings.Number("uneven");
        for (int i = 0; i < settings.Number("times", 1); ++i)
        {
            double late = i * settings.Number("every", 0.1) * (1 + uneven * std::uniform_real_distribution(-0.5, 0.5)(random));
            auto start = size_t((settings.Number("at") + std::max(0.0, late)) * Rate);
            if (sound.Size() < start + layer.Size())
                sound.Resize(start + layer.Size());
            auto factor = float(FromDecibel(gain + i * settings.Number("each")));
            for (int side = 0; side < 2; ++side)
                for (size_t frame = 0; frame < layer.Size(); ++frame)
                    sound.channels[side][start + frame] += layer.channels[side][frame] * factor;
            if (uneven > 0)
            {
                layer = Play(recipe, source, settings, random);
                Even(layer);
            }
        }
    }

    /// Makes the loudest moments of all layers alike, so that `gain` compares what is heard.
    static void Even(Sound& layer)
    {
        constexpr size_t span = Rate / 25;
        double sum = 0, most = 1e-9, peak = 1e-9;
        auto power = [&](size_t i) { return std::pow(layer.channels[0][i], 2) + std::pow(layer.channels[1][i], 2); };
        for (size_t i = 0; i < layer.Size(); ++i)
        {
            sum += power(i) - (i >= span ? power(i - span) : 0);
            most = std::max(most, sum);
            peak = std::max(peak, power(i));
        }
        layer.Scale(std::min(0.2 / std::sqrt(most / span), 0.9 / std::sqrt(peak)));
    }

    /// One layer without its place in time. Without a recipe the source is one of those known here.
    Sound Play(Block const* recipe, std::string const& source, Settings const& settings, std::mt19937& random) const
    {
        double attack = settings.Number("attack", 0.001), hold = settings.Number("hold");
        double decay = settings.Number("decay", 0.2);
        Sound layer;
        auto body = bodies.find(source);
        if (recipe)
            layer = Stretch(Make(*recipe), settings.Number("speed", 1));
        else
        {
            layer.Resize(size_t((attack + hold + (body != bodies.end() ? settings.Number("ring", 0.2) : decay)) * Rate));
            if (body != bodies.end())
                Strike(layer, body->second, settings, random);
            else if (source == "noise")
                Hiss(layer, settings, random);
            else if (source == "crackle")
                Crackle(layer, settings, random);
            else if (source == "sine" || source == "saw")
                Sing(layer, source == "saw", settings);
            else
                throw std::runtime_error("unknown sound " + source);
        }

        if ((recipe || body != bodies.end()) && !settings.Has("decay"))
            hold = 1e9;  // It dies away by itself.
        Course low(settings, "low"), high(settings, "high"), band(settings, "band"), pan(settings, "pan"), drive(settings, "drive");
        double q = settings.Number("q", 0.8), rough = settings.Number("rough"), depth = settings.Number("depth", 0.6);
        std::vector<float> envelope(layer.Size());
        double shake = 0, aim = 0;
        for (size_t i = 0; i < envelope.size(); ++i)
        {
            double time = double(i) / Rate, level = 1;
            if (time < attack)
                level = std::pow(time / attack, 1.5);
            else if (time > attack + hold)
                level = std::exp(-6.9 * (time - attack - hold) / decay);
            if (rough > 0)
            {
                if (std::uniform_real_distribution(0.0, 1.0)(random) < rough / Rate)
                    aim = std::uniform_real_distribution(0.0, 1.0)(random);
                shake += (aim - shake) * std::min(1.0, rough * 4 / Rate);
                level *= 1 - depth * shake;
            }
            if (settings.Has("pulse"))
                level *= 1 - depth * (0.5 + 0.5 * std::cos(2 * std::numbers::pi * settings.Number("pulse") * time));
            envelope[i] = float(level * std::min(1.0, (envelope.size() - i) / (0.003 * Rate)));
        }
        for (int side = 0; side < 2; ++side)
        {
            std::array<Filter, 4> filters;
            auto& channel = layer.channels[side];
            for (size_t i = 0; i < channel.size(); ++i)
            {
                double share = double(i) / channel.size();
                float value = channel[i];
                if (settings.Has("drive"))
                    value = float(std::tanh(value * drive.At(share)));
                if (settings.Has("band"))
                    value = filters[0].Run(Filter::Band, band.At(share), q, filters[3].Run(Filter::Band, band.At(share), q, value));
                if (settings.Has("low"))
                    value = filters[1].Run(Filter::Low, low.At(share), q, value);
                if (settings.Has("high"))
                    value = filters[2].Run(Filter::High, high.At(share), 0.7, value);
                double angle = (1 + pan.At(share) / 100) * std::numbers::pi / 4;
                channel[i] = float(value * envelope[i] * std::numbers::sqrt2 * (side == 0 ? std::cos(angle) : std::sin(angle)));
            }
        }
        return layer;
    }

    static void Strike(Sound& layer, Body const& body, Settings const& settings, std::mt19937& random)
    {
        double pitch = settings.Number("pitch", 400), ring = settings.Number("ring", 0.2), hard = settings.Number("hard", 0.5);
        for (double tone : body.tones)
            for (int twin = 0; twin < (body.beating > 0 ? 2 : 1); ++twin)
            {
                double frequency = pitch * tone * (1 + twin * body.beating + std::uniform_real_distribution(-0.004, 0.004)(random));
                if (frequency > 18000)
                    continue;
                double level = std::exp(-(tone - 1) * (1 - hard) * 1.2) / std::sqrt(body.tones.size()) * (twin ? 0.6 : 1);
                double fall = std::exp(-6.9 * std::pow(std::max(tone, 1.0), body.damping) / (ring * Rate)), phase = 0;
                for (size_t i = 0; i < layer.Size() && level > 1e-5; i++, level *= fall)
                {
                    phase += frequency / Rate;
                    auto value = float(level * std::sin(2 * std::numbers::pi * phase));
                    layer.channels[0][i] += value;
                    layer.channels[1][i] += value;
                }
            }
    }

    static void Hiss(Sound& layer, Settings const& settings, std::mt19937& random)
    {
        auto wide = float(settings.Number("wide", 0.4));
        std::uniform_real_distribution<float> value(-1, 1);
        for (size_t i = 0; i < layer.Size(); ++i)
        {
            float middle = value(random) * (1 - wide);
            for (auto& channel : layer.channels)
                channel[i] = middle + value(random) * wide;
        }
    }

    /// Many small things fall, each with a tone and a place of its own.
    static void Crackle(Sound& layer, Settings const& settings, std::mt19937& random)
    {
        Course rate(settings, "rate", 60), pitch(settings, "pitch", 3000);
        double q = settings.Number("q", 8), wide = settings.Number("wide", 0.7);
        auto between = [&](double low, double high) { return std::uniform_real_distribution(low, high)(random); };
        for (size_t i = 0; i < layer.Size(); ++i)
        {
            double share = double(i) / layer.Size();
            if (between(0, 1) > rate.At(share) / Rate)
                continue;
            double step = 2 * std::numbers::pi * pitch.At(share) * std::exp2(between(-0.9, 0.9)) / Rate;
            double level = std::pow(between(0.2, 1), 2), side = between(-wide, wide), fall = std::exp(-step / q);
            for (size_t j = 0; i + j < layer.Size() && level > 1e-4; j++, level *= fall)
                for (int channel = 0; channel < 2; ++channel)
                    layer.channels[channel][i + j] += float(level * std::sin(step * j) * (1 + (channel ? side : -side)));
        }
    }

    static void Sing(Sound& layer, bool isSaw, Settings const& settings)
    {
        Course pitch(settings, "pitch", 200), index(settings, "index", 0);
        double ratio = settings.Number("fm", 1), waver = settings.Number("waver"), rate = settings.Number("rate", 6);
        double phase = 0, second = 0;
        for (size_t i = 0; i < layer.Size(); ++i)
        {
            double share = double(i) / layer.Size(), time = double(i) / Rate;
            double step = pitch.At(share) * std::exp2(waver / 12 * std::sin(2 * std::numbers::pi * rate * time)) / Rate;
            phase += step;
            second += step * ratio;
            double value = std::sin(2 * std::numbers::pi * phase + index.At(share) * std::sin(2 * std::numbers::pi * second));
            if (isSaw)
            {
                // The rounded edge keeps false tones out.
                double at = phase - std::floor(phase), edge = at < step ? at / step : at > 1 - step ? (at - 1) / step : 0;
                value = 2 * at - 1 - (at < step ? 2 * edge - edge * edge - 1 : at > 1 - step ? edge * edge + 2 * edge + 1 : 0);
            }
            layer.channels[0][i] = layer.channels[1][i] = float(value);
        }
    }

    static Sound Stretch(Sound sound, double speed)
    {
        if (speed == 1)
            return sound;
        Sound result;
        result.Resize(size_t(sound.Size() / speed));
        for (int side = 0; side < 2; ++side)
            for (size_t i = 0; i < result.Size(); ++i)
            {
                double place = i * speed;
                size_t from = size_t(place);
                auto const& channel = sound.channels[side];
                if (from + 1 < channel.size())
                    result.channels[side][i] = std::lerp(channel[from], channel[from + 1], float(place - from));
            }
        return result;
    }

    std::vector<Block> blocks;
};

}

std::vector<Cue> ReadEffects(Path const& text, Path const& folder)
{
    auto kitchen = std::make_shared<Kitchen const>(ReadBlocks(text));
    std::vector<Cue> cues;
    double sheet = -20;
    for (auto const& block : ReadBlocks(text))
    {
        Settings whole;
        for (auto const& line : block.lines)
            if (line.name == "all")
                whole = Settings(line.rest, wholeSettings);
        double const loud = whole.Number("loud");
        int const loop = int(whole.Number("loop") * Rate);
        if (block.name == "sheet")
            sheet = loud;
        else if (block.name.starts_with("se_"))
            cues.push_back({folder / block.name, kitchen->Text() + block.name,
                            [kitchen, name = block.name, loop] {
                                Sound sound = kitchen->Make(name);
                                for (auto& channel : sound.channels)
                                {
                                    Filter filter;
                                    for (float& sample : channel)
                                        sample = filter.Run(Filter::High, 45, 0.7, sample);
                                }
                                if (loop > 0)
                                    CloseLoop(sound, loop, loop);
                                else
                                    Trim(sound);
                                return sound;
                            },
                            sheet + loud, false, 0.5f});
    }
    return cues;
}

}
