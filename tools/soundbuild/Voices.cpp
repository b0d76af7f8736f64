#include "Makers.h"

#include "master/TextRows.h"
#include "master/character/Sound.h"
#include "master/shop/Shop.h"
#include "master/text/KeyedText.h"

#include <iostream>
#include <random>

namespace soundbuild {

namespace {

using Formants = std::array<double, 3>;

/// A moment of speech. The voice glides from one to the next.
struct Moment
{
    double seconds = 0;
    Formants formants{500, 1500, 2500};
    double voice = 0, breath = 0;
    double hiss = 0, hissPitch = 3000;
    double pitch = 0;  ///< in semitones above the speaker's own
};

struct Syllable
{
    char consonant = 0, vowel = 0;  ///< without a vowel: a pause
    double length = 1;
};

Formants Vowel(char vowel)
{
    switch (vowel)
    {
    case 'a': return {740, 1250, 2600};
    case 'i': return {300, 2200, 2950};
    case 'u': return {340, 1150, 2300};
    case 'e': return {480, 1850, 2600};
    default: return {480, 880, 2500};
    }
}

/// The language of this world: every sign has its sound, but not the one that is known.
Syllable Speak(char32_t sign)
{
    static std::u32string const kana = U"あいうえおかきくけこさしすせそたちつてとなにぬねのはひふへほまみむめもやゆよらりるれろわをん";
    static std::string const consonants = "-----tttttlllllmmmmmnnnnnhhhhhbbbbbyyykkkkkwwn";
    static std::string const vowels = "aeuioaeuioaeuioaeuioaeuioaeuioaeuioauoaeuioaou";
    if (sign >= U'ァ' && sign <= U'ヶ')
        sign -= U'ァ' - U'ぁ';
    auto place = kana.find(sign);
    // Sounding ones stand behind their plain ones.
    for (char32_t plain = sign; place == std::u32string::npos && plain > sign - 2;)
        place = kana.find(--plain);
    if (sign < U'ぁ' || sign > U'ん' || place == std::u32string::npos)
        return {"tmnlkbdw"[sign * 7 % 8], "aouei"[sign * 11 % 5]};
    bool isSounding = kana[place] != sign;
    return {isSounding ? "dgvz"[place / 5 % 4] : consonants[place], vowels[place]};
}

std::u32string Decode(std::string const& text)
{
    std::u32string signs;
    for (unsigned char byte : text)
        if (byte >= 0xC0)
            signs.push_back(byte & (byte >= 0xE0 ? 0x0F : 0x1F));
        else if (byte >= 0x80)
            signs.back() = signs.back() << 6 | (byte & 0x3F);
        else
            signs.push_back(byte);
    return signs;
}

struct Phrase
{
    std::vector<Syllable> syllables;
    char32_t end = 0;
};

/// Long lines are spoken in fewer syllables: nobody waits for a babble.
std::vector<Phrase> Read(std::string const& text)
{
    constexpr size_t most = 15;
    std::vector<Phrase> phrases(1);
    size_t count = 0;
    for (char32_t sign : Decode(text))
    {
        auto& syllables = phrases.back().syllables;
        if (std::u32string(U"、。！？…").find(sign) != std::u32string::npos)
        {
            phrases.back().end = sign;
            if (!syllables.empty())
                phrases.emplace_back();
        }
        else if (std::u32string(U"ぁぃぅぇぉゃゅょァィゥェォャュョ・「」").find(sign) != std::u32string::npos)
            continue;
        else if ((sign == U'ー' || sign == U'っ' || sign == U'ッ') && !syllables.empty())
            syllables.back().length += sign == U'ー' ? 0.8 : 0.3;
        else
        {
            syllables.push_back(Speak(sign));
            count++;
            if (sign > 0x4E00 && sign % 3 > 0)
                syllables.push_back(Speak(sign / 3)), count++;
        }
    }
    if (phrases.back().syllables.empty() && phrases.size() > 1)
        phrases.pop_back();
    if (count > most)
        for (auto& phrase : phrases)
        {
            std::vector<Syllable> kept;
            for (size_t i = 0; i < phrase.syllables.size(); ++i)
                if (kept.empty() || (i + 1) * most / count > i * most / count)
                    kept.push_back(phrase.syllables[i]);
            phrase.syllables = std::move(kept);
        }
    return phrases;
}

void AddConsonant(std::vector<Moment>& moments, char consonant, Formants const& vowel, double pitch)
{
    auto add = [&](double seconds, Formants formants, double voice, double breath = 0, double hiss = 0, double hissPitch = 3000) {
        moments.push_back({seconds, formants, voice, breath, hiss, hissPitch, pitch});
    };
    switch (consonant)
    {
    case 'm': add(0.06, {260, 1050, 2200}, 0.4); break;
    case 'n': add(0.055, {270, 1600, 2500}, 0.4); break;
    case 'l': add(0.045, {360, 1300, 2700}, 0.5); break;
    case 'y': add(0.05, Vowel('i'), 0.7); break;
    case 'w': add(0.05, {320, 750, 2200}, 0.6); break;
    case 'h': add(0.05, vowel, 0.05, 0.35); break;
    case 'z': add(0.055, {300, 1700, 2600}, 0.35, 0, 0.08, 4200); break;
    case 'v': add(0.045, {300, 1000, 2300}, 0.4, 0.15); break;
    case 'b': add(0.035, {230, 800, 2200}, 0.2), add(0.008, {350, 900, 2300}, 0.5, 0, 0.1, 900); break;
    case 'd': add(0.035, {230, 1700, 2600}, 0.2), add(0.008, {350, 1700, 2600}, 0.5, 0, 0.1, 3200); break;
    case 'g': add(0.035, {230, 1900, 2400}, 0.2), add(0.01, {350, 1900, 2400}, 0.5, 0, 0.1, 1700); break;
    case 't': add(0.04, {300, 1700, 2600}, 0), add(0.01, {350, 1700, 2600}, 0, 0.2, 0.22, 3400), add(0.012, vowel, 0.3, 0.3); break;
    case 'k': add(0.04, {300, 1900, 2400}, 0), add(0.012, {350, 1900, 2400}, 0, 0.2, 0.22, 1800), add(0.014, vowel, 0.3, 0.3); break;
    }
}

/// The nearest tone of five that fit all music.
double Tune(double pitch)
{
    constexpr std::array tones{0, 2, 4, 7, 9, 12};
    double octave = std::floor(pitch / 12) * 12;
    return octave + *std::ranges::min_element(tones, {}, [&](int tone) { return std::abs(pitch - octave - tone); });
}

std::vector<Moment> Tell(std::string const& text, Settings const& person, std::mt19937& random)
{
    double speed = person.Number("speed", 7.5), range = person.Number("range", 4);
    auto uneven = [&](double size) { return std::uniform_real_distribution(-size, size)(random); };
    std::vector<Moment> moments;
    auto phrases = Read(text);
    for (size_t i = 0; i < phrases.size(); ++i)
    {
        auto const& [syllables, end] = phrases[i];
        bool isLoud = end == U'！', isAsking = end == U'？', isTired = end == U'…';
        double pace = speed * (isLoud ? 1.12 : isTired ? 0.75 : 1);
        for (size_t j = 0; j < syllables.size(); ++j)
        {
            double place = syllables.size() > 1 ? double(j) / (syllables.size() - 1) : 1;
            // Up after the first syllable, then slowly down.
            double pitch = range * (j == 0 && syllables.size() > 2 ? -0.1 : 0.6 - 1.1 * place) + uneven(range * 0.2);
            pitch += isLoud ? range * 0.45 : isTired ? -range * 0.3 : 0;
            bool isLast = j + 1 == syllables.size();
            if (isLast && isAsking)
                pitch = range * 0.5;
            if (person.Has("sings"))
                pitch = Tune(pitch);
            double slide = range * (!isLast ? -0.1 : isAsking ? 0.9 : isLoud ? -0.7 : -0.4);
            double loud = (isLoud ? 1.15 : isTired ? 0.7 : 1) * (1 - 0.25 * place);
            Formants vowel = Vowel(syllables[j].vowel);
            size_t first = moments.size();
            AddConsonant(moments, syllables[j].consonant, vowel, pitch);
            double length = syllables[j].length / pace * (isLast ? 1.5 : 1) * (1 + uneven(0.08));
            length = std::max(0.06, length - 0.05);
            moments.push_back({length * 0.2, vowel, 0.75, 0, 0, 3000, pitch});
            moments.push_back({length * 0.45, vowel, 1, 0, 0, 3000, pitch});
            moments.push_back({length * 0.35, vowel, isLast ? 0.35 : 0.65, 0, 0, 3000, pitch + slide});
            for (size_t k = first; k < moments.size(); ++k)
                moments[k].voice *= loud;
        }
        double rest = i + 1 == phrases.size() ? 0.12 : isTired ? 0.28 : end == U'、' ? 0.1 : 0.18;
        moments.push_back({rest, moments.empty() ? Vowel('a') : moments.back().formants, 0, 0, 0, 3000, moments.empty() ? 0 : moments.back().pitch - 1});
    }
    return moments;
}

/// Throat, mouth and breath.
std::vector<float> Sing(std::vector<Moment> const& moments, Settings const& person, double shift, std::mt19937& random)
{
    double base = person.Number("pitch", 200), mouth = person.Number("mouth", 1), air = person.Number("breath", 0.15);
    double rough = person.Number("rough"), waver = person.Number("waver", 0.12);
    std::vector<float> out;
    Moment now = moments.front();
    now.voice = 0;
    double phase = 0, lastFlow = 0, time = 0, shake = 0;
    std::array<std::array<double, 2>, 5> memory{};
    std::array<std::array<double, 3>, 5> factors{};
    Filter hissFilter, softFilter, clearFilter;
    std::uniform_real_distribution<double> noise(-1, 1);
    for (auto const& moment : moments)
        for (int i = 0; i < moment.seconds * Rate; i++, time += 1.0 / Rate)
        {
            auto glide = [](double& value, double aim, double seconds) { value += (aim - value) / (seconds * Rate); };
            for (size_t j = 0; j < 3; ++j)
                glide(now.formants[j], moment.formants[j], 0.016);
            glide(now.voice, moment.voice, 0.012);
            glide(now.breath, moment.breath, 0.006);
            glide(now.hiss, moment.hiss, 0.004);
            glide(now.pitch, moment.pitch, 0.05);
            now.hissPitch = moment.hissPitch;
            glide(shake, noise(random) * 18, 0.004);

            double bend = now.pitch + shift + waver * std::sin(2 * std::numbers::pi * 5.4 * time) + shake * (0.12 + rough);
            phase += base * std::exp2(bend / 12) / Rate;
            double at = phase - std::floor(phase);
            double flow = at < 0.42 ? 0.5 - 0.5 * std::cos(std::numbers::pi * at / 0.42)
                          : at < 0.55 ? std::cos(std::numbers::pi / 2 * (at - 0.42) / 0.13) : 0;
            double source = (flow - lastFlow) * 12 * now.voice * (1 - rough * 0.5 * std::abs(shake));
            lastFlow = flow;
            source += noise(random) * 0.12 * (air * now.voice * (0.3 + flow) + now.breath);

            if (i % 32 == 0)
                for (size_t j = 0; j < 5; ++j)
                {
                    constexpr std::array widths{80.0, 100.0, 150.0, 250.0, 350.0};
                    double pitch = (j < 3 ? now.formants[j] : j == 3 ? 3600 : 4600) * mouth, fall = std::exp(-std::numbers::pi * widths[j] / Rate);
                    factors[j][1] = 2 * fall * std::cos(2 * std::numbers::pi * pitch / Rate);
                    factors[j][2] = -fall * fall;
                    factors[j][0] = 1 - factors[j][1] - factors[j][2];
                }
            for (size_t j = 0; j < 5; ++j)
            {
                source = factors[j][0] * source + factors[j][1] * memory[j][0] + factors[j][2] * memory[j][1];
                memory[j][1] = std::exchange(memory[j][0], source);
            }
            source += 3 * clearFilter.Run(Filter::High, 1300, 0.6, float(source));
            source += hissFilter.Run(Filter::Band, now.hissPitch * mouth, 1.2, float(noise(random) * now.hiss));
            out.push_back(softFilter.Run(Filter::Low, 6500, 0.7, float(source)));
        }
    return out;
}

Sound Perform(std::string const& text, Settings const& person, unsigned seed)
{
    std::mt19937 random(seed);
    auto moments = Tell(text, person, random);
    auto voice = Sing(moments, person, 0, random);
    if (person.Has("twin"))
    {
        auto twin = Sing(moments, person, person.Number("twin"), random);
        for (size_t i = 0; i < voice.size(); ++i)
            voice[i] += twin[i] * 0.3f;
    }
    if (person.Has("radio"))
    {
        Filter low, high;
        for (float& sample : voice)
            sample = high.Run(Filter::High, 420, 0.9, std::tanh(3 * low.Run(Filter::Low, 3200, 0.9, sample)));
    }
    // Loud and soft syllables come closer together.
    double loud = 0;
    for (float& sample : voice)
    {
        loud = std::max<double>(std::abs(sample), loud * (1 - 25.0 / Rate));
        sample /= float(std::sqrt(loud + 0.03));
    }
    Sound sound{{voice, voice}};
    AddRoom(sound, person.Number("room", 0.35), person.Number("wet", 0.05));
    Fade(sound, 0.004, 0);
    Trim(sound);
    return sound;
}

}

template <class Table>
static auto ReadRows(Path const& master)
{
    auto const file = master / fmt::format("{}.txt", Table::FileName);
    return ziz::Master::ReadTextRows<typename Table::Record>(ReadTextFile(file), file.string());
}

std::vector<Cue> ReadVoices(Path const& text, Path const& master)
{
    std::map<std::string, std::string> people, calls, moods;
    for (auto const& block : ReadBlocks(text))
        for (auto const& line : block.lines)
            if (block.name == "people")
                people[line.name] = line.rest;
            else
                (block.name == "calls" ? calls : moods)[line.name] = Words(line.rest).at(0);

    std::vector<Cue> cues;
    auto add = [&](Path const& path, std::string const& line, std::string const& person) {
        Settings const settings(people[person], "pitch range mouth speed breath rough waver twin sings radio room wet");
        auto const seed = unsigned(std::hash<std::string>{}(path.filename().string()));
        constexpr float quality = -0.1f;  // there are hundreds, and a new player downloads them all
        cues.push_back({path, people[person] + "\n" + line, [=] { return Perform(line, settings, seed); }, -17, true, quality});
    };

    std::map<int, std::string> lines;
    for (auto const& row : ReadRows<ziz::Master::TextMaster>(master))
        lines[row.voiceId] = row.text;
    for (auto const& row : ReadRows<ziz::Master::ShopMessageMaster>(master))
        lines[row.voice] = row.text;
    for (auto const& row : ReadRows<ziz::Master::SoundMaster>(master))
    {
        if (row.category != "VOICE")
            continue;
        // vo_1001_tap1: who speaks, then the occasion
        auto const end = row.cueName.find('_', 3);
        auto const person = row.cueName.substr(3, end - 3), call = row.cueName.substr(end + 1);
        auto const found = lines.find(row.id);
        auto const line = found != lines.end() ? found->second : calls[call];
        if (!people.contains(person) || line.empty())
            throw std::runtime_error(fmt::format("{}: {} lacks the pilot or the call", row.cueName, text.string()));
        add(Path(row.resourcePath) / row.cueName, line, person);
    }
    for (auto const& [person, settings] : people)
        for (auto const& [mood, line] : moods)
            add("voice/story/vo_" + person + "_" + mood, line, person);
    return cues;
}

}
