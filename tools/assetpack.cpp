// Packs the content that devices download, or lists what a bundle holds:
//     assetpack build/release/bin/assets build/release/content/assets
//     assetpack build/release/content/assets/….package
#include "framework/assets/AssetBundle.h"
#include "framework/assets/AssetManifest.h"
#include "platform/Json.h"
#include "utility/File.h"
#include "utility/Hash.h"
#include "utility/PathUtility.h"

#include <set>

using namespace Modules;
namespace fs = std::filesystem;

namespace {

/// What lies elsewhere comes with the program.
constexpr std::string_view Folders[] = {"Assets", "Contents", "Movies", "Scene", "Sounds"};
constexpr size_t LargeFile = 200'000, LargeBundle = 1'000'000;

/// The first two folders of the path; all sounds, and all movies, go together.
std::string GroupOf(std::string const& path)
{
    auto first = path.find('/');
    if (path.starts_with("Sounds/") || path.starts_with("Movies/"))
        return path.substr(0, first);
    auto second = path.find('/', first + 1);
    return path.substr(0, second == path.npos ? first : second);
}

/// Files of a folder whose names begin alike share a bundle, up to the first word or the first number in them.
std::string BundleOf(std::string const& path, bool upToNumber)
{
    auto name = path.rfind('/') + 1;
    auto end = upToNumber ? path.find_first_not_of("0123456789", path.find_first_of("0123456789", name)) : path.find('_', name);
    return path.substr(0, std::min(end, path.rfind('.')));
}

size_t SizeOf(AssetBundle const& files)
{
    size_t size = 0;
    for (auto const& [path, content] : files)
        size += content.size();
    return size;
}

class Packer
{
public:
    explicit Packer(fs::path target) : target(std::move(target)) {}

    void Add(std::string const& path, Bytes content)
    {
        if (IsMedia(path))
            return Store({path}, Sha256(PathUtility::GetPathWithoutExtension(path)) + fs::path(path).extension().string(), content, false);
        bundles[content.size() < LargeFile ? BundleOf(path, false) : path][path] = std::move(content);
    }

    void Finish()
    {
        SplitLargeBundles();
        for (auto const& [name, files] : bundles)
        {
            std::vector<std::string> paths;
            for (auto const& [path, content] : files)
                paths.push_back(path);
            Store(paths, Sha256(name) + ".package", PackBundle(files), true);
        }
        manifest.versionHash = Sha256(ToJson(manifest));
        auto json = ToJson(manifest);
        Write(std::string(AssetManifest::FileName), PackBundle({{"manifest.json", Bytes(json.begin(), json.end())}}));
        for (auto const& entry : fs::directory_iterator(target))
            if (!names.contains(entry.path().filename()))
                fs::remove(entry.path());
        fmt::print("{} assets in {} files, {} of them new\n", manifest.assets.size(), names.size() - 1, written);
    }

private:
    void SplitLargeBundles()
    {
        std::map<std::string, AssetBundle> smaller;
        for (auto& [name, files] : bundles)
            for (bool isLarge = SizeOf(files) > LargeBundle; auto& [path, content] : files)
                smaller[isLarge ? BundleOf(path, true) : name][path] = std::move(content);
        bundles = std::move(smaller);
    }

    void Store(std::vector<std::string> const& paths, std::string const& fileName, Bytes const& content, bool isBundled)
    {
        for (auto const& path : paths)
            manifest.assets.push_back({.guid = Sha256(path).substr(0, 32), .resourcePath = path, .group = GroupOf(path), .fileName = fileName,
                                       .size = int64_t(content.size()), .hash = Sha256(content), .isBundled = isBundled});
        Write(fileName, content);
    }

    void Write(std::string const& fileName, Bytes const& content)
    {
        names.insert(fileName);
        if (ReadFileIfExists(target / fileName) == content)
            return;
        ReplaceFile(target / fileName, content);
        ++written;
    }

    fs::path const target;
    AssetManifest manifest;
    std::map<std::string, AssetBundle> bundles;
    std::set<fs::path> names;
    int written = 0;
};

void Pack(fs::path const& source, fs::path const& target)
{
    std::set<fs::path> files;
    for (auto folder : Folders)
        if (fs::exists(source / folder))
            for (auto const& entry : fs::recursive_directory_iterator(source / folder))
                if (entry.is_regular_file() && entry.path().filename() != "made.txt")
                    files.insert(entry.path());

    Packer packer(target);
    for (auto const& file : files)
        packer.Add(fs::relative(file, source).generic_string(), ReadFile(file));
    packer.Finish();
}

void List(fs::path const& file)
{
    for (auto const& [path, content] : ReadBundle(ReadFile(file)))
        fmt::print("{:8} {}\n", content.size(), path);
}

}

int main(int count, char** words)
try
{
    if (count == 3)
        Pack(words[1], words[2]);
    else if (count == 2)
        List(words[1]);
    else
        fmt::print(stderr, "assetpack FOLDER TARGET, or assetpack FILE.package\n");
    return count == 2 || count == 3 ? 0 : 2;
}
catch (std::exception const& error)
{
    fmt::print(stderr, "assetpack: {}\n", error.what());
    return 1;
}
