// Films an extended weapon on the test range, as it is in battle. Use: weaponfilm PLAN FILE.webm, run in the top folder.
#include "../moviebuild/FilmOnce.h"
#include "../moviebuild/MovieFile.h"

#include "devkit/world/SampleBattle.h"
#include "devkit/world/SampleFight.h"
#include "devkit/world/TestRange.h"
#include "framework/store/LocalDataModel.h"
#include "master/MasterDefinition.h"
#include "master/TextTables.h"
#include "platform/Program.h"
#include "platform/content/ContentRecord.h"

using namespace ziz;
using namespace ziz::devkit;

namespace {

constexpr int PicturesPerSecond = 24;
constexpr double PictureSeconds = 1.0 / PicturesPerSecond;
constexpr glm::ivec2 Size{640, 296};

struct Plan : ContentRecord<Plan>
{
    int weapon = 0;
    float seconds = 3;                                   ///< from when it begins
    glm::vec3 from{-34, 27, -44}, look{3, 6, 6};         ///< the unit stands in the middle

    FIELDS(Plan, weapon, seconds, from, look)
};

/// Enemies come from all sides, and keep coming.
Battle::BattleSetup Setup(Trial const& trial)
{
    static auto const spawner = [] {
        auto row = *Master::BattleSpawnerMaster::GetAllRecords().at(0);
        row.refSpawnerIndexes.clear();
        row.position_x = row.position_z = 0;
        row.radius = 80;
        row.durationMin = row.durationMax = 10'000;
        row.intervalMin = row.intervalMax = 2;
        row.countMin = row.countMax = 10;
        return row;
    }();
    auto setup = trial.Setup();
    setup.stage.startPosZ = 0;
    setup.spawners = {&spawner};
    return setup;
}

void PlaceCamera(Plan const& plan)
{
    auto& camera = SceneTree::Persistent().Add("Camera").Add<Camera>();
    camera.order = 1;
    Look(camera, plan.from, plan.look);
}

/// Until the weapon is used. Nothing is drawn meanwhile.
void LetBegin(Program& program, Trial const& trial, Battle::BattleContext const& battle)
{
    constexpr int mostPictures = 90 * PicturesPerSecond;
    for (int i = 0; !trial.IsRunning(battle); ++i)
    {
        if (i == mostPictures)
            throw std::runtime_error(fmt::format("{} was never used.", trial.Name()));
        program.RunFrame(PictureSeconds, {}, false);
    }
}

void Film(Plan const& plan, std::string const& file)
{
    auto const tables = Master::NewMasters();
    for (auto const& fault : Master::ReadTextTables(tables, "content/master"))
        throw std::runtime_error(fault);
    LocalDataModel::SetCurrentUserAccount(std::string(32, '0'));

    Program program({.size = Size, .offscreen = true});
    Trial const trial{TrialKind::Weapon, plan.weapon};
    auto& fight = SceneTree::Persistent().Add("World").Add<SampleFight>();
    fight.Start(Setup(trial));
    LetBegin(program, trial, fight.Battle());

    PlaceCamera(plan);
    moviebuild::MovieFile movie(file, Size, PicturesPerSecond, false);
    for (int i = 0; i < int(plan.seconds * PicturesPerSecond); ++i)
    {
        program.RunFrame(PictureSeconds, {});
        movie.Add(program.Screenshot());
    }
    movie.Finish();
    SceneTree::EndPersistent();
}

}

int main(int count, char** arguments) { return FilmOnce(count, arguments, __FILE__, &Film); }
