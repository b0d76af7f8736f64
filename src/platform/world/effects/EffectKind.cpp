#include "platform/world/effects/EffectKind.h"

#include "platform/Number.h"
#include "platform/content/LineReader.h"

namespace platform {

namespace {

/// An emitter as its line says it.
struct EmitterText
{
    std::optional<int> count;
    float rate = 0, after = 0, lasting = 0, drag = 0, pull = 0;
    std::string life = "1", far = "0", speed = "0";
    std::optional<std::string> up, ahead;
    std::vector<std::string> at{"0", "0", "0"};
    std::optional<float> cover, shine;
    std::vector<std::string> size{"1"}, stretch{"1"}, turn{"0"}, open{"0"}, fade{"1"}, color{"tint"};
    std::optional<Lies> lies;
    bool follows = false;

    FIELDS(EmitterText, count, rate, after, lasting, drag, pull, life, far, speed, up, ahead, at, cover, shine, size, stretch, turn, open, fade, color, lies, follows)
};

/// Another effect as a part of this one.
struct PartText
{
    std::string name;
    float scale = 1, after = 0;
    glm::vec3 at{0};
    std::optional<Color> tint;

    FIELDS(PartText, name, scale, after, at, tint)
};

float ReadNumber(std::string_view text)
{
    float number = 0;
    if (auto const expected = StoreNumber(text, TypeOf<float>, &number); !expected.empty())
        throw std::runtime_error(fmt::format("expected {} instead of \"{}\"", expected, text));
    return number;
}

/// "2" or "2..4"
Range ReadRange(std::string_view text)
{
    auto const dots = text.find("..");
    auto const low = ReadNumber(text.substr(0, dots));
    return {low, dots == text.npos ? low : ReadNumber(text.substr(dots + 2))};
}

/// The tint itself, near to white or dark, or a colour of its own.
Color ReadPaint(std::string_view word)
{
    if (word == "tint")
        return {0, 0, 0, 1};
    if (word == "pale")
        return {0.6f, 0.6f, 0.6f, 0.4f};
    if (word == "deep")
        return {0, 0, 0, 0.5f};
    auto const color = ParseColor(word);
    if (!color)
        throw std::runtime_error(fmt::format("expected a colour instead of \"{}\"", word));
    return Color(glm::vec3(*color), 0);
}

template <class Key>
Course<Key> ReadCourse(std::vector<std::string> const& words, Key (*read)(std::string_view))
{
    Course<Key> course;
    if (words.empty() || words.size() >= course.keys.size())
        throw std::runtime_error(fmt::format("expected 1 to {} values", course.keys.size() - 1));
    std::ranges::transform(words, course.keys.begin(), read);
    course.last = int(words.size()) - 1;
    course.keys[words.size()] = course.keys[words.size() - 1];
    return course;
}

bool IsSwift(SpriteShape shape) { return shape == SpriteShape::Spark || shape == SpriteShape::Bolt; }
bool IsBright(SpriteShape shape) { return IsSwift(shape) || shape == SpriteShape::Fire || shape == SpriteShape::Star; }

Emitter MakeEmitter(SpriteShape shape, EmitterText const& text)
{
    Emitter emitter{.shape = shape, .lies = text.lies.value_or(IsSwift(shape) ? Lies::way : Lies::eye), .isAhead = text.ahead.has_value(), .follows = text.follows};
    emitter.count = text.count.value_or(text.rate > 0 ? 0 : 1);
    emitter.rate = text.rate;
    emitter.after = text.after;
    emitter.lasting = text.lasting;
    emitter.life = ReadRange(text.life);
    emitter.angle = ReadRange(text.ahead ? *text.ahead : text.up.value_or("0"));
    emitter.far = ReadRange(text.far);
    emitter.speed = ReadRange(text.speed);
    for (size_t i = 0; i < 3; ++i)
        emitter.at[i] = ReadRange(text.at.at(i));
    emitter.drag = std::max(0.01f, text.drag);
    emitter.pull = text.pull;
    emitter.cover = text.cover.value_or(shape == SpriteShape::Glow ? 0 : 1);
    emitter.shine = text.shine.value_or(IsBright(shape) ? 0.6f : 0);
    emitter.size = ReadCourse(text.size, ReadRange);
    emitter.stretch = ReadCourse(text.stretch, ReadRange);
    emitter.turn = ReadCourse(text.turn, ReadRange);
    emitter.open = ReadCourse(text.open, ReadRange);
    emitter.fade = ReadCourse(text.fade, ReadRange);
    emitter.color = ReadCourse(text.color, ReadPaint);
    return emitter;
}

void Scale(Range& range, float scale)
{
    range = {range.low * scale, range.high * scale};
}

Emitter Fitted(Emitter emitter, PartText const& part)
{
    for (int i = 0; i < 3; ++i)
    {
        auto& at = emitter.at[size_t(i)];
        Scale(at, part.scale);
        at = {at.low + part.at[i], at.high + part.at[i]};
    }
    for (auto* range : {&emitter.far, &emitter.speed})
        Scale(*range, part.scale);
    for (auto& key : emitter.size.keys)
        Scale(key, part.scale);
    emitter.pull *= part.scale;
    emitter.after += part.after;
    if (part.tint)
        for (auto& key : emitter.color.keys)
            key = Color(glm::vec3(key) + glm::vec3(*part.tint) * key.w, 0);
    return emitter;
}

/// All effects of the folder. An effect may be made from others, wherever they stand.
class EffectReader
{
public:
    EffectReader()
    {
        std::vector<std::filesystem::path> paths;
        std::error_code none;
        for (auto const& entry : std::filesystem::directory_iterator(ContentPath("world/effects"), none))
            paths.push_back(entry.path());
        std::ranges::sort(paths);
        for (auto const& path : paths)
            if (auto file = std::shared_ptr(ContentFile::Open(path, "its effects are missing")))
                for (auto const& line : file->Lines())
                    places.try_emplace(std::string(line.text.substr(0, line.text.find(' '))), Place{file, &line});
        for (auto const& [name, place] : places)
        {
            Read(name);
            if (!place.line->below.empty())
                names.push_back(name);
        }
    }

    std::map<std::string, EffectKind, std::less<>> effects;
    std::vector<std::string_view> names;

private:
    struct Place
    {
        std::shared_ptr<ContentFile const> file;
        ContentLine const* line;
    };

    EffectKind const& Read(std::string const& name)
    {
        if (auto const known = effects.find(name); known != effects.end())
            return known->second;
        auto const found = places.find(name);
        if (found == places.end())
            throw std::runtime_error(fmt::format("there is no effect \"{}\"", name));
        effects[name];      // one that contains itself finds nothing there
        auto const& [file, line] = found->second;
        EffectKind effect;
        file->Guard(line->number, [&] {
            LineReader reader(*file, *line);
            reader.Word("a name");
            if (reader.Take('='))
                effect = Read(reader.Word("the name of an effect"));
            reader.End();
        });
        for (auto const& below : line->below)
            file->Guard(below.number, [&] { ReadEmitter(*file, below, effect); });
        for (auto const& emitter : effect.emitters)
        {
            effect.longestLife = std::max(effect.longestLife, emitter.life.high);
            effect.length = std::max(effect.length, emitter.after + emitter.lasting + emitter.life.high);
            effect.isEndless |= emitter.rate > 0 && emitter.lasting == 0;
        }
        return effects[name] = std::move(effect);
    }

    void ReadEmitter(ContentFile const& file, ContentLine const& line, EffectKind& effect)
    {
        LineReader reader(file, line);
        auto const name = reader.Word("the name of a shape");
        auto const word = std::string_view(name).substr(0, name.find(':'));
        if (word == "Effect")
        {
            PartText part;
            reader.AllMembers(PartText::Fields(), &part);
            for (auto const& emitter : Read(part.name).emitters)
                effect.emitters.push_back(Fitted(emitter, part));
            return;
        }
        auto const shapes = NamesOf(SpriteShape());
        auto const shape = std::ranges::find(shapes, word, &EnumName<SpriteShape>::name);
        if (shape == shapes.end())
            reader.Fail("the name of a shape");
        EmitterText text;
        reader.AllMembers(EmitterText::Fields(), &text);
        effect.emitters.push_back(MakeEmitter(shape->value, text));
    }

    std::map<std::string, Place> places;
};

}

int Emitter::CountUntil(float age) const
{
    if (age < after)
        return 0;
    auto const time = lasting > 0 ? std::min(age - after, lasting) : age - after;
    return count + (rate > 0 ? 1 + int(rate * time) : 0);
}

static EffectReader const& Known()
{
    static auto const& known = *new EffectReader;
    return known;
}

std::vector<std::string_view> EffectKind::Names()
{
    return Known().names;
}

EffectKind const& EffectKind::Find(std::string_view name)
{
    static EffectKind const none;
    auto const found = Known().effects.find(name);
    if (found != Known().effects.end())
        return found->second;
    WarnOnce(fmt::format("There is no effect \"{}\": it is over at once", name));
    return none;
}

}
