// Makes every sound of the game from the texts in content/sound, and again only those whose text changed.
// Use: soundbuild CONTENT OUT, or soundbuild CONTENT check for what a listener would stumble over. Run it in the top folder.
#include "../Store.h"
#include "Makers.h"

#include "master/TextRows.h"
#include "master/character/Sound.h"
#include "utility/Hash.h"

#include <atomic>
#include <mutex>
#include <thread>

using namespace soundbuild;

namespace {

std::vector<Path> FilesIn(Path const& folder, std::string_view extension)
{
    std::vector<Path> files;
    for (auto const& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.path().extension() == extension)
            files.push_back(entry.path());
    std::ranges::sort(files);
    return files;
}

std::vector<Cue> ReadCues(Path const& content)
{
    std::vector<Cue> cues;
    auto const texts = content / "sound";
    auto const add = [&](Path const& folder, auto read) {
        for (auto const& text : FilesIn(texts / folder, ".txt"))
            std::ranges::move(read(text, text.lexically_relative(texts).replace_extension()), std::back_inserter(cues));
    };
    add("bgm", ReadMusic);
    add("se", ReadEffects);
    std::ranges::move(ReadVoices(texts / "voice/pilots.txt", content / "master"), std::back_inserter(cues));
    return cues;
}

int Check(Path const& content)
{
    for (auto const& text : FilesIn(content / "sound/bgm", ".txt"))
        for (auto const& remark : CheckHarmony(text))
            fmt::print("{}\n", remark);

    auto const cues = ReadCues(content);
    for (auto const& row : ziz::Master::ReadTextRows<ziz::Master::SoundRecord>(ReadTextFile(content / "master/SoundData.txt")))
        if (auto const path = Path(row.resourcePath) / row.cueName; !std::ranges::count(cues, path, &Cue::path))
            fmt::print("{} has no text\n", path.string());
    return 0;
}

/// What each sound was made from, by its path: a digest of its recipe and of this program.
class Workshop
{
public:
    explicit Workshop(Path folder) : folder(std::move(folder)), program(ProgramText(__FILE__))
    {
        if (auto const list = ReadFileIfExists(ListFile()))
            for (auto const& line : Split(std::string(AsText(*list)), '\n'))
                made[line.substr(line.find(' ') + 1)] = line.substr(0, line.find(' '));
    }

    /// False if one of them can't be made.
    bool Make(std::vector<Cue> const& cues)
    {
        std::map<std::string, std::string> wanted;
        std::vector<Cue const*> missing;
        for (auto const& cue : cues)
        {
            auto const name = cue.path.string();
            wanted[name] = Sha1(program + cue.recipe);
            if (made[name] != wanted[name] || !exists(FileOf(name)))
                missing.push_back(&cue);
        }
        for (auto const& [name, digest] : made)
            if (!wanted.contains(name))
                remove(FileOf(name));

        auto const broken = MakeAll(missing);
        std::string list;
        for (auto const& [name, digest] : wanted)
            if (!std::ranges::count(broken, name))
                list += digest + " " + name + "\n";
        ReplaceFile(ListFile(), list);
        return broken.empty();
    }

private:
    Path ListFile() const { return folder / "made.txt"; }
    Path FileOf(std::string const& name) const { return folder / (name + ".ogg"); }

    void Make(Cue const& cue) const
    {
        auto const file = FileOf(cue.path.string());
        MakeOnce(Sha1(program + cue.recipe), file, [&] {
            auto sound = cue.make();
            Level(sound, cue.loudness, cue.isLong);
            WriteOgg(sound, file, cue.quality);
        });
    }

    /// Returns those that failed.
    std::vector<std::string> MakeAll(std::vector<Cue const*> const& cues) const
    {
        std::vector<std::string> broken;
        std::mutex mutex;
        std::atomic<size_t> next = 0;
        auto const work = [&] {
            for (size_t i = next++; i < cues.size(); i = next++)
                try
                {
                    Make(*cues[i]);
                }
                catch (std::exception const& problem)
                {
                    std::scoped_lock lock(mutex);
                    fmt::print(stderr, "{}: {}\n", cues[i]->path.string(), problem.what());
                    broken.push_back(cues[i]->path.string());
                }
        };
        std::vector<std::jthread> workers;
        for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
            workers.emplace_back(work);
        workers.clear();
        return broken;
    }

    Path folder;
    std::string program;
    std::map<std::string, std::string> made;
};

}

int main(int count, char** arguments)
try
{
    if (count != 3)
        throw std::runtime_error("Use: soundbuild CONTENT OUT, or soundbuild CONTENT check");
    Path const content = arguments[1];
    if (arguments[2] == std::string_view("check"))
        return Check(content);
    return Workshop(arguments[2]).Make(ReadCues(content)) ? 0 : 1;
}
catch (std::exception const& problem)
{
    fmt::print(stderr, "{}\n", problem.what());
    return 1;
}
