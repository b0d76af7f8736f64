// Prints what is in the files that masterbuild made.
// Use: masterdump [FOLDER]                                     lists the tables
//      masterdump [FOLDER] TABLE [KEY]                         prints the rows of one, or one row
//      masterdump [FOLDER] VIEW [NUMBER] [--rank N] [--level N]  tells in words what they say about one thing, or all
// Without a folder it reads what the build made. The views are in the table below.
#include "Rows.h"
#include "Views.h"
#include "framework/KeyFileManager.h"
#include "master/MasterDefinition.h"
#include "master/battle/Enemy.h"
#include "master/event/BossRush.h"
#include "master/event/Event.h"
#include "master/event/Expedition.h"
#include "master/event/Hive.h"
#include "master/map/SimulationMap.h"
#include "master/shop/Gacha.h"
#include "utility/CommandLine.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"

using namespace ziz;
using namespace ziz::Master;

namespace {

// Print looks a view up by its name, and PrintView then calls its two functions. Pilots and ZURs
// have a row for each limit-break stage, so they name the member that holds their number; the
// others that use NumbersOf go by id.
constexpr View views[] = {
    {"pilot", NumbersOf<CharacterMaster, &CharacterRecord::characterId>, PrintPilot},
    {"skill", GetSkillNumbers, PrintSkill},
    {"zur", NumbersOf<ZurMaster, &ZurRecord::zurId>, PrintZur},
    {"weapon", NumbersOf<WeaponMaster>, PrintWeapon},
    {"enemy", NumbersOf<EnemyMaster>, PrintEnemy},
    {"stage", NumbersOf<QuestStageMaster>, PrintStage},
    {"map", NumbersOf<SimulationMapMaster>, PrintMap},
    {"event", NumbersOf<EventMaster>, PrintEvent},
    {"bossrush", NumbersOf<BossrushMaster>, PrintBossrush},
    {"tower", NumbersOf<HiveMaster>, PrintTower},
    {"expedition", NumbersOf<ExpeditionMaster>, PrintExpedition},
    {"item", NumbersOf<ItemMaster>, PrintItem},
    {"gacha", NumbersOf<GachaMaster>, PrintGacha}};

/// The arguments without the program's name and the options.
std::vector<std::string> GetNames()
{
    auto const& all = CommandLineUtility::Arguments();
    std::vector<std::string> names;
    // Each option is taken to have a value, so the argument behind it is skipped too: "weapon 12
    // --level 5" leaves "weapon" and "12".
    for (size_t i = 1; i < all.size(); ++i)
        if (all[i].starts_with("--"))
            ++i;
        else
            names.push_back(all[i]);
    return names;
}

/// Takes the folder off the names, if they begin with one.
Path TakeFolder(std::vector<std::string>& names)
{
    // Only an existing directory counts as the folder; any other first name stays in the list as a
    // table or view. The default lies two levels above the streaming assets: root/a/b leads to
    // root/content.
    if (names.empty() || !std::filesystem::is_directory(names[0]))
        return Path(EnginePathUtility::StreamingAssetsPath()).parent_path().parent_path() / "content";

    Path folder = names[0];
    names.erase(names.begin());
    return folder;
}

void Load(Tables const& tables, Path const& folder)
{
    // The same key goes into the name of a table's file and into reading it, so both must fit the
    // key the files were made with.
    auto key = KeyFileManager::Get(KeyType::MasterData);
    for (auto const& table : tables)
    {
        // Every table must have its file, even if only one is to be printed; the first that is
        // missing ends the program.
        auto file = ReadFileIfExists(folder / GetMasterFileName(*table, key));
        if (!file)
            throw std::runtime_error(fmt::format("{} has no file of {}. The build's target \"content\" makes them.", folder.string(),
                                                 table->GetFileName()));
        table->Install(table->GetFileReader()(*file, key));
    }
    // Setup waits until all tables are installed, so that it can rely on the rows of other tables.
    // Merging the two loops would take that away.
    for (auto const& table : tables)
        table->OnSetup();
}

void PrintView(View const& view, std::string const& number)
{
    // An option that is not given becomes 0, which leaves the choice to the view.
    Wanted const wanted{.rank = CommandLineUtility::Get("--rank", 0), .level = CommandLineUtility::Get("--level", 0)};
    auto const numbers = view.getNumbers();
    bool found = false;
    // An empty number matches everything. Otherwise the texts are compared, so "7" finds 7 but
    // "07" does not. The views dereference their row unchecked, and taking the numbers from the
    // table keeps that valid.
    for (int each : numbers)
        if (number.empty() || number == std::to_string(each))
        {
            view.print(each, wanted);
            found = true;
        }
    if (!found)
        throw std::runtime_error(fmt::format("There is no {} {}. There are {}.", view.name, number, fmt::join(numbers, ", ")));
}

// The reference points to a table held by tables, so it must not outlive them.
TableBase& Find(Tables const& tables, std::string_view name)
{
    for (auto const& table : tables)
        if (table->GetFileName() == name)
            return *table;
    throw std::runtime_error(fmt::format("There is no table {}.", name));
}

void Print(Tables const& tables, std::vector<std::string> const& names)
{
    if (names.empty())
        return PrintNames(tables);
    // Views are looked up before tables, so a table with the name of a view could not be reached
    // here. Without a second name the number is empty and the view prints all it has.
    if (auto view = std::ranges::find(views, names[0], &View::name); view != std::end(views))
        return PrintView(*view, names.size() > 1 ? names[1] : "");
    if (names.size() == 1)
        return PrintTable(Find(tables, names[0]));
    PrintRow(Find(tables, names[0]), names[1]);
}

}

int main()
try
{
    // The order matters: options go first, then the folder, and only then does the count tell
    // whether more than a name and its key or number is left.
    auto names = GetNames();
    auto folder = TakeFolder(names);
    if (names.size() > 2)
        throw std::runtime_error("Use: masterdump [FOLDER] [TABLE [KEY] | VIEW [NUMBER] [--rank N] [--level N]]");

    auto tables = NewMasters();
    // The views read the installed tables through their master classes, so loading has to be
    // finished before anything is printed.
    Load(tables, folder);
    Print(tables, names);
}
catch (std::exception const& error)
{
    // Errors from anywhere above arrive here, as the try block is the whole body of main. The
    // message goes to stderr, apart from the printed rows, and the exit code is 1.
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
