#include "Makers.h"

#include <climits>
#include <random>
#include <set>

#include <fluidsynth.h>

namespace soundbuild {

namespace {

constexpr char const* SoundFont = "/usr/share/sounds/sf2/FluidR3_GM.sf2";
/// The synthesizer takes changes only this often. Both rounds of a loop must sound alike.
constexpr long Step = 64;

struct Chord
{
    int bass = 0;
    std::vector<int> tones;  ///< from 0 for C to 11, the root first
};

struct Part
{
    std::string name, instrument;
    std::string place;
    int channel = 0, drum = -1;
    int around = 60, voices = 4;
    double length = 1, strum = 0;
    bool isBreathing = false;
    Settings settings;
    std::vector<int> voicing;
};

struct Note
{
    double beat = 0, beats = 0;
    int key = 0, velocity = 0;
    Part const* part = nullptr;
    bool isWritten = false;  ///< by name, not by its place in the chord
};

struct Section
{
    std::vector<double> loud{75};
    std::map<std::string, std::vector<std::string>> bars;
    std::string place;
};

struct Score
{
    std::string name;
    Settings settings;
    int meter = 4;
    std::vector<std::unique_ptr<Part>> parts;
    std::map<std::string, Section> sections;
    std::vector<std::string> order;
    size_t loop = SIZE_MAX;  ///< place in `order`

    std::vector<Note> notes;
    std::vector<std::pair<double, Chord>> chords;  ///< with the beat where each begins
    double beats = 0, loopBeat = -1;
    std::vector<double> begins;  ///< the beat of each section in `order`
};

int PitchClass(std::string const& name, size_t& at)
{
    static std::string const letters = "c d ef g a b";
    auto found = letters.find(char(std::tolower(name[at++])));
    if (found == std::string::npos)
        throw std::runtime_error("\"" + name + "\" is neither note nor chord");
    int pitch = int(found);
    for (; at < name.size() && (name[at] == '#' || name[at] == 'b'); ++at)
        pitch += name[at] == '#' ? 1 : -1;
    return (pitch + 12) % 12;
}

int Key(std::string const& name)
{
    size_t at = 0;
    int pitch = PitchClass(name, at);
    if (at + 1 != name.size() || !std::isdigit(name[at]))
        throw std::runtime_error("\"" + name + "\" needs one octave, like d4");
    return pitch + 12 * (name[at] - '0' + 1);
}

Chord ReadChord(std::string const& name)
{
    static std::map<std::string, std::vector<int>> const kinds{
        {"", {0, 4, 7}},           {"m", {0, 3, 7}},           {"5", {0, 7}},              {"7", {0, 4, 7, 10}},
        {"maj7", {0, 4, 7, 11}},   {"m7", {0, 3, 7, 10}},      {"6", {0, 4, 7, 9}},        {"m6", {0, 3, 7, 9}},
        {"9", {0, 4, 7, 10, 2}},   {"maj9", {0, 4, 7, 11, 2}}, {"m9", {0, 3, 7, 10, 2}},   {"add9", {0, 4, 7, 2}},
        {"madd9", {0, 3, 7, 2}},   {"sus2", {0, 2, 7}},        {"sus4", {0, 5, 7}},        {"7sus4", {0, 5, 7, 10}},
        {"9sus4", {0, 5, 7, 10, 2}}, {"m7b5", {0, 3, 6, 10}},  {"dim", {0, 3, 6}},         {"dim7", {0, 3, 6, 9}},
        {"7b9", {0, 4, 7, 10, 1}}, {"m11", {0, 3, 7, 10, 5}},  {"69", {0, 4, 7, 9, 2}},    {"aug", {0, 4, 8}}};
    size_t at = 0, slash = std::min(name.find('/'), name.size());
    int root = PitchClass(name, at);
    auto kind = kinds.find(name.substr(at, slash - at));
    if (kind == kinds.end())
        throw std::runtime_error("unknown chord " + name);
    Chord chord{root, {}};
    for (int interval : kind->second)
        chord.tones.push_back((root + interval) % 12);
    if (slash < name.size())
        chord.bass = PitchClass(name, ++slash);
    return chord;
}

/// The keys that follow the last ones with the least movement, without parallel fifths and octaves, and without rubbing
/// against the melody.
std::vector<int> Voicing(Part const& part, Chord const& chord, std::vector<int> const& melody, int bass, int lastBass)
{
    std::vector<int> keys;
    for (int key = part.around - 10; key <= part.around + 12; ++key)
        if (std::ranges::count(chord.tones, key % 12))
            keys.push_back(key);
    std::vector<int> best;
    double bestCost = 1e9;
    auto judge = [&](std::vector<int> const& voicing) {
        double cost = 0, sum = 0;
        for (size_t i = 0; i < chord.tones.size(); ++i)
            if (std::ranges::none_of(voicing, [&](int key) { return key % 12 == chord.tones[i]; }))
                cost += i == 0 ? 3 : chord.tones[i] == (chord.tones[0] + 7) % 12 ? 4 : 20;
        for (size_t i = 0; i < voicing.size(); ++i)
        {
            sum += voicing[i];
            for (int key : melody)
                cost += std::abs(voicing[i] - key) == 1 || std::abs(voicing[i] - key) == 13 ? 25 : 0;
            int gap = i > 0 ? voicing[i] - voicing[i - 1] : 5;
            cost += gap == 1 ? 6 : gap == 2 ? 1 : gap > 9 ? 4 : 0;
            if (part.voicing.size() != voicing.size())
                continue;
            int move = voicing[i] - part.voicing[i];
            cost += std::abs(move);
            auto isParallel = [&](int low, int lastLow) {
                int interval = (voicing[i] - low) % 12;
                return move != 0 && low != lastLow && interval == (part.voicing[i] - lastLow) % 12 && interval % 7 == 0;
            };
            for (size_t j = 0; j < i; ++j)
                cost += isParallel(voicing[j], part.voicing[j]) ? 12 : 0;
            cost += isParallel(bass, lastBass) ? 8 : 0;
        }
        cost += std::abs(sum / voicing.size() - part.around) * 0.7;
        if (cost < bestCost)
            bestCost = cost, best = voicing;
    };
    std::vector<int> chosen;
    auto choose = [&](auto& self, size_t from) -> void {
        if (int(chosen.size()) == part.voices)
            return judge(chosen);
        for (size_t i = from; i < keys.size(); ++i)
        {
            chosen.push_back(keys[i]);
            self(self, i + 1);
            chosen.pop_back();
        }
    };
    choose(choose, 0);
    return best;
}

/// part NAME = INSTRUMENT, SETTINGS
std::unique_ptr<Part> ReadPart(Line const& line, int channel)
{
    auto const equals = line.rest.find('=');
    auto const settings = equals == std::string::npos ? std::vector<std::string>{} : Split(line.rest.substr(equals + 1), ',');
    auto const name = Words(line.rest.substr(0, equals));
    if (settings.empty() || name.size() != 1)
        throw std::runtime_error("expected: part NAME = INSTRUMENT, SETTINGS");

    auto part = std::make_unique<Part>();
    part->name = name[0];
    part->instrument = settings[0];
    part->place = line.place;
    part->channel = channel;
    part->settings = Settings(line.rest.substr(std::min(line.rest.find(','), line.rest.size())), "volume pan room key around voices length strum skip breath");
    part->drum = int(part->settings.Number("key", -1));
    part->around = Key(part->settings.Text("around", "c4"));
    part->voices = int(part->settings.Number("voices", 4));
    part->length = part->settings.Number("length", 1);
    part->strum = part->settings.Number("strum");
    part->isBreathing = part->settings.Has("breath");
    return part;
}

/// play Intro > A B
void ReadOrder(Score& score, std::string const& sections)
{
    for (auto const& word : Words(sections))
        if (word == ">")
            score.loop = score.order.size();
        else if (!score.sections.contains(word))
            throw std::runtime_error("there is no section " + word);
        else
            score.order.push_back(word);
}

/// The bars of a part, or of the chords.
void ReadBars(Score const& score, Section& section, Line const& line)
{
    if (line.name != "chords" && std::ranges::none_of(score.parts, [&](auto& part) { return part->name == line.name; }))
        throw std::runtime_error("there is no part " + line.name);
    std::ranges::move(Split(line.rest, '|'), std::back_inserter(section.bars[line.name]));
}

Score ReadScore(Block const& block)
{
    Score score;
    score.name = block.name;
    Section* section = nullptr;
    std::string header;
    for (auto const& line : block.lines)
        try
        {
            if (line.name == "part")
                score.parts.push_back(ReadPart(line, int(score.parts.size())));
            else if (line.name == "section")
            {
                auto const words = Words(line.rest);
                if (words.empty())
                    throw std::runtime_error("a section needs a name");
                section = &score.sections[words[0]];
                section->place = line.place;
                section->loud = Settings(line.rest.substr(line.rest.find(words[0]) + words[0].size()), "loud").Curve("loud", 75);
            }
            else if (line.name == "play")
                ReadOrder(score, line.rest);
            else if (section)
                ReadBars(score, *section, line);
            else
                score.settings = Settings(header += line.name + line.rest + ",", "tempo meter swing key room louder");
        }
        catch (std::runtime_error const& problem)
        {
            line.Fail(problem.what());
        }
    score.meter = int(score.settings.Number("meter", 4));
    return score;
}

/// Turns the bars of one section into notes.
void Compose(Score& score, Section& section, std::mt19937& random)
{
    auto const& chordBars = section.bars["chords"];
    size_t firstChord = score.chords.size();
    for (size_t bar = 0; bar < chordBars.size(); ++bar)
    {
        auto names = Words(chordBars[bar]);
        for (size_t i = 0; i < names.size(); ++i)
            if (names[i] != "-")
                score.chords.emplace_back(score.beats + (bar + double(i) / names.size()) * score.meter, ReadChord(names[i]));
    }
    double end = score.beats + chordBars.size() * score.meter;
    auto uneven = [&](double size) { return std::uniform_real_distribution(-size, size)(random); };

    // Melodies come first, the others give way.
    std::vector<Part*> parts;
    for (auto& part : score.parts)
        if (!section.bars[part->name].empty())
            parts.push_back(part.get());
    std::ranges::stable_partition(parts, [&](Part* part) {
        return std::ranges::any_of(section.bars[part->name], [](auto& bar) { return bar.find_first_of("abcdefg") != std::string::npos; });
    });
    size_t firstNote = score.notes.size();
    for (Part* part : parts)
    {
        auto const& bars = section.bars[part->name];
        if (bars.size() > chordBars.size())
            throw std::runtime_error(part->name + " has more bars than the chords");
        std::vector<std::vector<int>> voicings;
        std::vector<int> basses;
        for (size_t i = firstChord; i < score.chords.size(); ++i)
        {
            auto const& chord = score.chords[i].second;
            int low = part->around + (chord.bass - part->around % 12 + 12) % 12;
            int bass = 36 + chord.bass, lastBass = i > 0 ? 36 + score.chords[i - 1].second.bass : bass;
            double begin = score.chords[i].first, until = i + 1 < score.chords.size() ? score.chords[i + 1].first : end;
            std::vector<int> melody;
            for (size_t j = firstNote; j < score.notes.size(); ++j)
                if (auto const& note = score.notes[j];
                    note.isWritten && std::min(until, note.beat + note.beats) - std::max(begin, note.beat) > 0.9)
                    melody.push_back(note.key);
            if (part->drum < 0)
                part->voicing = Voicing(*part, chord, melody, bass, lastBass);
            voicings.push_back(part->voicing);
            basses.push_back(low);
        }
        auto chordAt = [&](double beat) {
            size_t i = voicings.size() - 1;
            while (i > 0 && score.chords[firstChord + i].first > beat + 1e-6)
                i--;
            return i;
        };
        std::vector<size_t> sounding;  // what "-" makes longer
        bool isTied = false;
        for (size_t bar = 0; bar < chordBars.size(); ++bar)
        {
            auto steps = Words(bars[bar % bars.size()]);
            if (steps.size() == 1 && (steps[0] == "=" || steps[0] == "R"))
                steps.assign(Words(chordBars[bar]).size(), steps[0]);
            for (size_t step = 0; step < steps.size(); ++step)
            {
                double beats = double(score.meter) / steps.size(), beat = score.beats + bar * score.meter + step * beats;
                std::string text = steps[step];
                size_t chord = chordAt(beat);
                auto hold = [&] {
                    for (size_t note : sounding)
                        score.notes[note].beats += beats;
                };
                if (text == "-" && !(isTied && score.chords[firstChord + chord].first > beat - 1e-6))
                {
                    hold();
                    continue;
                }
                if (text == ".")
                {
                    sounding.clear();
                    isTied = false;
                    continue;
                }
                double place = (beat - score.beats) / (end - score.beats) * (section.loud.size() - 1);
                size_t from = std::min<size_t>(size_t(place), section.loud.size() - 1);
                double loud = std::lerp(section.loud[from], section.loud[std::min(from + 1, section.loud.size() - 1)], place - from);
                double inBar = std::fmod(beat - score.beats, score.meter);
                loud += inBar < 1e-6 ? 6 : std::fmod(inBar, 1) < 1e-6 ? 2 : -4;
                if (text.back() == '!' || text.back() == '?')
                {
                    loud += text.back() == '!' ? 18 : -18;
                    text.pop_back();
                }
                std::vector<int> keys;
                bool wasTied = std::exchange(isTied, text == "=" || text == "-"), isWritten = false;
                if (text == "*" || isTied)
                    keys = voicings[chord];
                else
                    for (auto const& name : Split(text, '+'))
                    {
                        auto const& voicing = voicings[chord];
                        auto const& tones = score.chords[firstChord + chord].second.tones;
                        if (name == "x")
                            keys.push_back(part->drum);
                        else if (name == "R" || name == "O")
                            keys.push_back(basses[chord] + (name == "O" ? 12 : 0));
                        else if (name == "F")
                        {
                            int key = basses[chord] + 7;
                            while (!std::ranges::count(tones, key % 12))
                                key++;
                            keys.push_back(key);
                        }
                        else if (std::isdigit(name[0]))
                        {
                            int voice = std::stoi(name) - 1, size = int(voicing.size());
                            keys.push_back(voicing[voice % size] + voice / size * 12);
                        }
                        else
                            keys.push_back(Key(name)), isWritten = true;
                    }
                std::vector<size_t> last = std::exchange(sounding, {});
                for (int key : keys)
                {
                    auto tied = std::ranges::find_if(last, [&](size_t note) { return score.notes[note].key == key; });
                    if (isTied && wasTied && tied != last.end())
                    {
                        score.notes[*tied].beats += beats;
                        sounding.push_back(*tied);
                        continue;
                    }
                    int velocity = std::clamp(int(loud + uneven(4)), 1, 127);
                    // Hands are never quite together.
                    double seconds = sounding.size() * part->strum + (part->drum < 0 ? std::abs(uneven(0.007)) : 0);
                    double late = seconds * score.settings.Number("tempo", 90) / 60;
                    sounding.push_back(score.notes.size());
                    score.notes.push_back({beat + late, beats - late, key, velocity, part, isWritten});
                }
            }
        }
    }
    score.beats = end;
}

Score Compose(Block const& block)
{
    Score score = ReadScore(block);
    std::mt19937 random(7);
    for (size_t i = 0; i < score.order.size(); ++i)
    {
        if (i == score.loop)
            score.loopBeat = score.beats;
        score.begins.push_back(score.beats);
        auto& section = score.sections[score.order[i]];
        try
        {
            Compose(score, section, random);
        }
        catch (std::runtime_error const& problem)
        {
            throw std::runtime_error(section.place + ": " + problem.what());
        }
    }
    return score;
}

struct Event
{
    long frame = 0;
    int order = 0;  ///< notes end before others begin
    std::function<void(fluid_synth_t*)> send;
};

class Player
{
public:
    explicit Player(Score const& score)
    {
        fluid_set_log_function(FLUID_WARN, nullptr, nullptr);
        fluid_settings_setnum(settings.get(), "synth.sample-rate", Rate);
        fluid_settings_setnum(settings.get(), "synth.gain", 0.25);
        fluid_settings_setint(settings.get(), "synth.polyphony", 400);
        fluid_settings_setint(settings.get(), "synth.midi-channels", 32);
        fluid_settings_setint(settings.get(), "synth.dynamic-sample-loading", 1);
        fluid_settings_setint(settings.get(), "synth.chorus.active", 0);
        fluid_settings_setnum(settings.get(), "synth.reverb.room-size", score.settings.Number("room", 0.7));
        fluid_settings_setnum(settings.get(), "synth.reverb.damp", 0.35);
        fluid_settings_setnum(settings.get(), "synth.reverb.width", 0.9);
        fluid_settings_setnum(settings.get(), "synth.reverb.level", 0.7);
        synth.reset(new_fluid_synth(settings.get()));
        int font = fluid_synth_sfload(synth.get(), SoundFont, 1);
        if (font < 0)
            throw std::runtime_error("install fluid-soundfont-gm");
        for (auto const& part : score.parts)
        {
            int channel = part->channel;
            fluid_synth_set_channel_type(synth.get(), channel, part->drum >= 0 ? CHANNEL_TYPE_DRUM : CHANNEL_TYPE_MELODIC);
            fluid_preset_t* preset = FindPreset(fluid_synth_get_sfont_by_id(synth.get(), font), part->instrument);
            if (!preset)
                throw std::runtime_error(part->place + ": no instrument is called " + part->instrument);
            fluid_synth_program_select(synth.get(), channel, font, fluid_preset_get_banknum(preset), fluid_preset_get_num(preset));
            if (double skip = part->settings.Number("skip"); skip > 0)
            {
                // Recorded bows need long to be heard. A soft start hides the cut.
                fluid_synth_set_gen(synth.get(), channel, GEN_STARTADDROFS, float(skip * 44100));
                fluid_synth_set_gen(synth.get(), channel, GEN_VOLENVATTACK, 5400);
            }
            fluid_synth_cc(synth.get(), channel, 7, int(part->settings.Number("volume", 90)));
            fluid_synth_cc(synth.get(), channel, 10, 64 + int(part->settings.Number("pan") * 0.63));
            fluid_synth_cc(synth.get(), channel, 91, int(part->settings.Number("room", 40)));
        }
    }

    Sound Play(std::vector<Event>& events, long length)
    {
        std::ranges::stable_sort(events, {}, [](Event const& event) { return std::pair(event.frame, event.order); });
        Sound sound;
        sound.Resize(length);
        long now = 0;
        auto playTo = [&](long frame) {
            frame = std::min(frame, length);
            if (frame > now)
                fluid_synth_write_float(synth.get(), int(frame - now), sound.channels[0].data(), int(now),
                                        1, sound.channels[1].data(), int(now), 1);
            now = std::max(now, frame);
        };
        for (auto const& event : events)
        {
            playTo(event.frame);
            event.send(synth.get());
        }
        playTo(length);
        return sound;
    }

private:
    static fluid_preset_t* FindPreset(fluid_sfont_t* font, std::string const& name)
    {
        fluid_sfont_iteration_start(font);
        while (auto* preset = fluid_sfont_iteration_next(font))
            if (fluid_preset_get_name(preset) == name)
                return preset;
        return nullptr;
    }

    std::unique_ptr<fluid_settings_t, void (*)(fluid_settings_t*)> settings{new_fluid_settings(), delete_fluid_settings};
    std::unique_ptr<fluid_synth_t, void (*)(fluid_synth_t*)> synth{nullptr, delete_fluid_synth};
};

void AddNote(std::vector<Event>& events, Note const& note, long begin, long end)
{
    int channel = note.part->channel, key = note.key, velocity = note.velocity;
    auto add = [&](long frame, int order, auto send) { events.push_back({frame / Step * Step, order, send}); };
    auto control = [&](double share, int number, int value) {
        add(std::lround(std::lerp(begin, end, share)), 1,
            [=](fluid_synth_t* synth) { fluid_synth_cc(synth, channel, number, value); });
    };
    if (note.part->isBreathing)
    {
        // Long notes swell and begin to tremble.
        bool isLong = end - begin > Rate / 2;
        control(0, 1, 0);
        for (int i = 0; i <= 12; ++i)
            control(i / 13.0, 11, isLong ? int(98 + 24 * std::sin(i / 12.0 * std::numbers::pi) - i) : 114);
        if (isLong)
            for (int i = 0; i < 8; ++i)
                control(0.3 + i * 0.05, 1, i * 6);
    }
    add(begin, 2, [=](fluid_synth_t* synth) { fluid_synth_noteon(synth, channel, key, velocity); });
    add(end, 0, [=](fluid_synth_t* synth) { fluid_synth_noteoff(synth, channel, key); });
}

Sound Perform(Score const& score)
{
    // The loop's second round is played until nothing of its first beginning can be heard any more.
    constexpr long overlap = 5 * Rate / Step * Step, rest = 4 * Rate;
    double frames = 60.0 / score.settings.Number("tempo", 90) * Rate, swing = score.settings.Number("swing", 0.5);
    auto frameOf = [&](double beat) {
        double whole = std::floor(beat + 1e-6), part = std::max(0.0, beat - whole);
        part = part < 0.5 ? part * 2 * swing : swing + (part - 0.5) * 2 * (1 - swing);
        return std::lround((whole + part) * frames) / Step * Step;
    };
    bool isLoop = score.loopBeat >= 0;
    long end = frameOf(score.beats), loopStart = isLoop ? frameOf(score.loopBeat) : 0;
    std::vector<Event> events;
    for (auto const& note : score.notes)
    {
        long begin = frameOf(note.beat), length = std::lround((frameOf(note.beat + note.beats) - begin) * note.part->length);
        AddNote(events, note, begin, begin + length);
        long again = begin + end - loopStart;
        if (isLoop && begin >= loopStart && again < end + overlap)
            AddNote(events, note, again, again + length);
    }
    Sound sound = Player(score).Play(events, end + (isLoop ? overlap : rest));
    for (size_t i = 0; i < score.order.size(); ++i)
        sound.marks.emplace_back(double(frameOf(score.begins[i])) / Rate, score.order[i]);
    for (auto& channel : sound.channels)
    {
        Filter low;
        for (auto& sample : channel)
            sample = low.Run(Filter::High, 32, 0.7, sample);
    }
    if (!isLoop)
    {
        Trim(sound);
        return sound;
    }
    CloseLoop(sound, int(loopStart + overlap), Rate / 20);
    return sound;
}

}

std::vector<Cue> ReadMusic(Path const& text, Path const& folder)
{
    std::vector<Cue> cues;
    for (auto const& block : ReadBlocks(text))
    {
        double loudness = -20;
        for (auto const& line : block.lines)
            if (line.name == "louder")
                loudness += Settings(line.name + line.rest, "louder").Number("louder");
        cues.push_back({folder / block.name, block.Text(), [block] { return Perform(Compose(block)); }, loudness, true, 0.35f});
    }
    return cues;
}

std::vector<std::string> CheckHarmony(Path const& text)
{
    std::vector<std::string> remarks;
    for (auto const& block : ReadBlocks(text))
    {
        Score score = Compose(block);
        Player const knowsTheInstruments(score);
        auto say = [&](double beat, std::string const& what) {
            double at = 0;
            std::string where;
            for (auto const& name : score.order)
            {
                double next = at + score.sections[name].bars["chords"].size() * score.meter;
                if (beat >= at - 1e-6 && beat < next - 1e-6)
                    where = name + " bar " + std::to_string(int((beat - at) / score.meter) + 1) + " beat " +
                            std::to_string(std::fmod(beat - at, score.meter) + 1).substr(0, 3);
                at = next;
            }
            std::string remark = block.name + " " + where + ": " + what;
            if (!std::ranges::count(remarks, remark))
                remarks.push_back(remark);
        };
        auto chordAt = [&](double beat) -> Chord const& {
            size_t i = score.chords.size() - 1;
            while (i > 0 && score.chords[i].first > beat + 1e-6)
                i--;
            return score.chords[i].second;
        };
        auto keyName = [](int key) {
            static char const* const names[]{"c", "c#", "d", "eb", "e", "f", "f#", "g", "ab", "a", "bb", "b"};
            return names[key % 12] + std::to_string(key / 12 - 1);
        };
        std::set<int> scale;
        for (auto const& name : Words(score.settings.Text("key")))
        {
            size_t at = 0;
            scale.insert(PitchClass(name, at));
        }
        for (auto const& part : score.parts)
        {
            std::vector<Note const*> melody;
            for (auto const& note : score.notes)
                if (note.part == part.get() && note.isWritten && part->drum < 0)
                    melody.push_back(&note);
            for (size_t i = 0; i < melody.size(); ++i)
            {
                auto const& note = *melody[i];
                auto const* next = i + 1 < melody.size() ? melody[i + 1] : nullptr;
                auto const& chord = chordAt(note.beat);
                bool isTone = std::ranges::count(chord.tones, note.key % 12) || chord.bass == note.key % 12;
                if (!isTone && !scale.contains(note.key % 12))
                    say(note.beat, part->name + " " + keyName(note.key) + " is outside of key and chord");
                bool isRubbing = std::ranges::any_of(chord.tones, [&](int tone) { return (note.key - tone) % 12 == 1; });
                bool isPassing = next && std::abs(next->key - note.key) <= 2 && note.beats <= 1;
                if (!isTone && isRubbing && !isPassing && note.beats > 0.5)
                    say(note.beat, part->name + " " + keyName(note.key) + " rubs against the chord");
                if (next && std::abs(next->key - note.key) > 12 && next->beat < note.beat + note.beats + 0.1)
                    say(note.beat, part->name + " leaps from " + keyName(note.key) + " to " + keyName(next->key));
                if (next && next->beat < note.beat + note.beats + 0.1)
                {
                    int bass = chord.bass, nextBass = chordAt(next->beat).bass, interval = (note.key - bass) % 12;
                    int move = next->key - note.key, bassMove = (nextBass - bass + 18) % 12 - 6;
                    if (bassMove != 0 && move * bassMove > 0 && interval % 7 == 0 && interval == (next->key - nextBass) % 12)
                        say(next->beat, part->name + " goes in parallel " + (interval ? "fifths" : "octaves") + " with the bass");
                }
            }
        }
        for (auto const& note : score.notes)
            for (auto const& other : score.notes)
            {
                double together = std::min(note.beat + note.beats, other.beat + other.beats) - std::max(note.beat, other.beat);
                if (note.isWritten && note.part->drum < 0 && other.part->drum < 0 && together > 0.9 && (&note < &other || !other.isWritten))
                    if (int distance = std::abs(note.key - other.key); distance == 1 || distance == 13)
                        say(std::max(note.beat, other.beat), note.part->name + " " + keyName(note.key) + " rubs against " +
                                                                 other.part->name + " " + keyName(other.key));
            }
    }
    return remarks;
}

}
