#include "EnterBattle.h"
#include "SampleContent.h"

#include "battle/Regions.h"
#include "battle/SeenBattle.h"
#include "battle/effects/TargetPlaces.h"
#include "data/local/UserConfigData.h"
#include "framework/store/LocalDataModel.h"
#include "platform/world/Camera.h"
#include "platform/world/ModelInstance.h"
#include "platform/world/Region.h"
#include "platform/world/Stage.h"
#include "platform/world/model/ModelMesh.h"

#include <glm/ext/matrix_transform.hpp>
#include <glm/gtx/intersect.hpp>

#include <deque>
#include <set>

using namespace ziz;
using namespace ziz::Battle;

namespace {

/// A cut-in takes its time, as in a battle with a HUD.
struct CutIns : BattleHud
{
    bool IsActiveCutin() const override { return finished != nullptr; }
    bool PlayCharacterSkillCutIn(int, std::function<void()> wanted) override
    {
        finished = std::move(wanted);
        left = 1.5f;
        return true;
    }
    void CancelSkillCutIn() override { finished = nullptr; }
    void Update() override
    {
        if (finished && (left -= Duel::FrameTime) <= 0)
            std::exchange(finished, nullptr)();
    }

    std::function<void()> finished;
    float left = 0;
};

/// What stands around, as it is drawn.
class Things
{
public:
    explicit Things(std::shared_ptr<StageData const> const& stage)
    {
        std::map<Model const*, ModelMesh> meshes;
        for (auto const& figure : PropsOf(stage))
        {
            auto const [found, isNew] = meshes.try_emplace(figure.model.get());
            if (isNew)
                found->second = MakeMesh(*figure.model, false);
            auto& thing = things.emplace_back(Thing{figure.model->name, figure.place[3], 0, {}});
            for (auto const index : found->second.body.indices)
            {
                auto const& corner = found->second.body.corners[index];
                thing.corners.emplace_back(figure.place * (*figure.nodes)[corner.node[0]] * glm::vec4(corner.position, 1));
                thing.reach = std::max(thing.reach, glm::distance(thing.corners.back(), thing.middle));
            }
        }
    }

    /// The first that lies between two points and that the camera doesn't look through; empty if none does.
    std::string Between(glm::vec3 from, glm::vec3 to, Camera const& camera) const
    {
        float const length = glm::distance(from, to);
        auto const way = (to - from) / length;
        for (auto const& thing : things)
        {
            auto const clear = camera.seenThrough.find(size_t(&thing - things.data()));
            if (clear != camera.seenThrough.end() && clear->second < 0.5f)
                continue;
            auto const nearest = from + way * std::clamp(glm::dot(thing.middle - from, way), 0.0f, length);
            if (glm::distance(nearest, thing.middle) > thing.reach)
                continue;
            for (size_t i = 0; i < thing.corners.size(); i += 3)
            {
                glm::vec2 inside;
                float distance = 0;
                if (glm::intersectRayTriangle(from, way, thing.corners[i], thing.corners[i + 1], thing.corners[i + 2], inside, distance) && distance > 0 && distance < length)
                    return thing.name;
            }
        }
        return {};
    }

    /// Those that stand where units walk.
    std::set<std::string> OnField(float radius) const
    {
        constexpr float Headroom = 18;
        std::set<std::string> found;
        for (auto const& thing : things)
            for (auto const& corner : thing.corners)
                if (corner.y < Headroom && std::hypot(corner.x, corner.z) < radius)
                    found.insert(fmt::format("{} at {:.0f} {:.0f}", thing.name, thing.middle.x, thing.middle.z));
        return found;
    }

private:
    struct Thing
    {
        std::string name;
        glm::vec3 middle;
        float reach;
        std::vector<glm::vec3> corners;
    };
    std::vector<Thing> things;
};

/// Looks on, and notes what is wrong with the picture: what, in how many frames, and when first.
class Critic
{
public:
    Critic(BattleContext& battle, Things const& things) : battle(battle), things(things) {}

    void Look(float time)
    {
        auto const* camera = battle.camera->View();
        auto const place = camera->Object().transform.Position();
        auto const note = [&](std::string const& fault) {
            auto& [count, first] = faults[fault];
            first = count++ == 0 ? time : first;
        };
        // The picture begins a little ahead of the camera.
        for (auto const& corner : {glm::vec2(0), camera->Size(), glm::vec2(camera->Size().x, 0), glm::vec2(0, camera->Size().y)})
        {
            auto const ray = camera->ThroughPixel(corner);
            auto const edge = place + ray.way * (camera->near / glm::dot(ray.way, camera->Object().transform.Forward()));
            if (edge.y < 0.2f)
                note("in the ground");
            if (auto const thing = things.Between(place, edge, *camera); !thing.empty())
                note("in a " + thing);
        }
        auto const inside = [&](IDamageApplicable const& one, float height) {
            return place.y < one.Position().y + height && std::hypot(one.Position().x - place.x, one.Position().z - place.z) < one.Radius();
        };
        for (auto const* unit : battle.units->ActiveUnits())
            if (inside(*unit, 17))
                note("in a unit");
        for (auto const* enemy : battle.enemies->Enemies())
            if (inside(*enemy, float(enemy->Stats().master->height)))
                note("in " + enemy->ObjectName());

        // It dashes past a giant, or the camera glides to another one.
        constexpr int briefly = 30;
        unseen = std::ranges::any_of(Shown(), [&](auto const* unit) { return IsSeen(*camera, *unit); }) ? 0 : unseen + 1;
        if (unseen > briefly)
            note("the unit cannot be seen");

        if (!battle.camera->IsThirdPerson() && HasJumped(place))
            note("a jump");
        ++frames;
        hidden += IsHiddenByComrade(place);
        if (auto const* led = battle.units->PosessedUnit(); led && led->MainTarget())
        {
            ++aimed;
            missed += !IsInTheOpen(*camera, led->MainTarget()->Position() + glm::vec3(0, led->MainTarget()->Radius(), 0));
        }
        for (auto const* unit : battle.units->ActiveUnits())
            if (unit->IsEnableCharacterSkill())
                for (auto const& place : TargetPlaces(battle, *unit))
                {
                    ++struck;
                    struckUnseen += !IsInTheOpen(*camera, place);
                }
    }

    /// As a share of the frames.
    float Hidden() const { return float(hidden) / float(frames); }
    /// How often it couldn't be seen whom the led unit fights.
    float Missed() const { return float(missed) / float(std::max(aimed, 1)); }
    /// How often it couldn't be seen whom a pilot's skill strikes.
    float StruckUnseen() const { return float(struckUnseen) / float(std::max(struck, 1)); }

    std::string Report() const
    {
        std::string all;
        for (auto const& [fault, times] : faults)
            all += fmt::format("{} in {} frames, first after {:.2f} s\n", fault, times.first, times.second);
        return all;
    }

private:
    /// From behind it swings around whom it follows; from above it goes everywhere. Blows that shake it move it to and fro.
    bool HasJumped(glm::vec3 place)
    {
        constexpr int each = 5;
        constexpr float fastest = 6;
        places.push_back(place);
        if (places.size() < 2 * each)
            return false;
        glm::vec3 way(0);
        for (size_t i = 0; i < each; ++i)
            way += (places[i + each] - places[i]) / float(each);
        places.pop_front();
        return glm::length(way) > fastest * each;
    }

    /// One that isn't half clear, nor shown itself.
    bool IsHiddenByComrade(glm::vec3 eye) const
    {
        auto const* led = battle.units->PosessedUnit();
        auto const shown = Shown();
        return led && std::ranges::any_of(battle.units->ActiveUnits(), [&](auto const* unit) {
            auto const body = Region::Capsule(4, 17, {0, 8.5f, 0});
            auto const way = led->Position() + glm::vec3(0, 9, 0) - eye;
            auto const met = RayDistance(body, glm::translate(glm::mat4(1), unit->Position()), eye, glm::normalize(way));
            return std::ranges::find(shown, unit) == shown.end() && met && *met < glm::length(way) - 5 && unit->Object()->template GetInChildren<ModelInstance>()->opacity > 0.5f;
        });
    }

    bool IsSeen(Camera const& camera, PlayerUnit const& unit) const
    {
        auto const chest = unit.Position() + glm::vec3(0, 10, 0), pixel = camera.ToPixel(chest);
        bool const isInside = pixel.z > camera.near && pixel.x > 0 && pixel.y > 0 && pixel.x < camera.Size().x && pixel.y < camera.Size().y;
        bool const isSilhouette = unit.Object()->GetInChildren<ModelInstance>(true)->properties.Find("silhouette");
        return isInside && (isSilhouette || things.Between(camera.Object().transform.Position(), chest, camera).empty());
    }

    /// Between the pilots' panels and the gauges.
    static bool IsInTheOpen(Camera const& camera, glm::vec3 place)
    {
        auto const pixel = camera.ToPixel(place);
        glm::vec2 const share = glm::vec2(pixel) / camera.Size();
        return pixel.z > camera.near && share.x > 0 && share.x < 1 && share.y > 0.2f && share.y < 0.88f;
    }

    /// The led unit, and whoever uses his pilot's skill: on its way from one to the other, the camera shows one of them.
    UnitRoster::Units Shown() const
    {
        auto units = battle.units->ActiveUnits();
        std::erase_if(units, [](auto const* unit) { return !unit->IsPosession() && !unit->IsViewCharacterSkillCutIn() && !unit->IsEnableCharacterSkill(); });
        bool const isAtGate = battle.setup.defense && !battle.conditions.IsGameStart();
        return units.empty() || isAtGate ? battle.units->AllUnits() : units;
    }

    BattleContext& battle;
    Things const& things;
    std::map<std::string, std::pair<int, float>> faults;
    std::deque<glm::vec3> places;
    int frames = 0, hidden = 0, unseen = 0, aimed = 0, missed = 0, struck = 0, struckUnseen = 0;
};

/// A long fight: neither side is easily beaten.
BattleSetup Fight(int stage, QuestType kind)
{
    auto setup = SampleSetup(stage, 20, kind);
    auto squad = setup.squad;
    for (auto& unit : squad)
        if (!unit.isGate)
        {
            unit.maxHp = unit.currentHp = unit.baseHp = 20'000;
            unit.attack /= 12;
        }
    setup.squad = squad;
    return setup;
}

/// A battle on its stage.
struct Seen
{
    explicit Seen(BattleSetup const& setup) : battle(Make<BattleContext>(setup, 3u))
    {
        tree->Wake();
        auto& world = tree->Add("World");
        AddStage(world, setup.stage);
        PutInWorld(*battle, world);
        battle->hud = std::make_shared<CutIns>();
    }

    void Enter() { manager = EnterBattle(*battle); }

    void Step()
    {
        manager->Update(Duel::FrameTime);
        GetFrame().Run(Duel::FrameTime);
    }

    Own<SceneTree> tree = Make<SceneTree>("Battle");
    Own<BattleContext> battle;
    std::unique_ptr<BattleManager> manager;
};

/// What the player does meanwhile.
enum class Player { LeavesItToTheSquad, LooksOn };

/// A whole battle and its end, or so many seconds of it, through one of the cameras.
std::string Watch(BattleSetup const& setup, Player player, bool isFromBehind, float seconds, float mostMissed = 1)
{
    Seen seen(setup);
    auto& battle = *seen.battle;
    battle.camera->SetThirdPerson(isFromBehind);
    battle.units->IsAutoMove = battle.units->IsAutoSkill = player == Player::LeavesItToTheSquad;
    seen.Enter();

    Things const things(Stage::Current());
    Critic critic(battle, things);
    float after = 3;
    for (float time = 0; time < seconds && after > 0; time += Duel::FrameTime)
    {
        after -= seen.manager->IsEnded() ? Duel::FrameTime : 0;
        seen.Step();
        critic.Look(time);
    }
    constexpr float mostHidden = 0.02f;
    auto report = critic.Report();
    if (critic.Hidden() > mostHidden)
        report += fmt::format("a comrade hides the unit in {:.0f} %\n", critic.Hidden() * 100);
    if (critic.Missed() > mostMissed)
        report += fmt::format("whom it fights is out of sight in {:.0f} %\n", critic.Missed() * 100);
    if (critic.StruckUnseen() > mostMissed)
        report += fmt::format("whom a skill strikes is out of sight in {:.0f} %\n", critic.StruckUnseen() * 100);
    return report;
}

}

struct Cameras : SampleContent {};

TEST_F(Cameras, AlwaysShowTheUnitAndAreInsideOfNothing)
{
    struct { int stage; QuestType kind; } const battles[] = {{1032, {}}, {1111, {}}, {601, {}}, {504, {}}, {800, {}}, {701, QuestType::Bossrush}};
    for (auto const& [stage, kind] : battles)
        for (bool const isFromBehind : {false, true})
            EXPECT_EQ(Watch(Fight(stage, kind), Player::LeavesItToTheSquad, isFromBehind, 120), "") << "Stage " << stage << (isFromBehind ? " from behind" : " from above");
}

TEST_F(Cameras, ShowWhomASquadFightsThatStandsWhereItLanded)
{
    for (int const stage : {1011, 1022, 1111, 1142, 501})
        for (bool const isFromBehind : {false, true})
            EXPECT_EQ(Watch(Fight(stage, {}), Player::LooksOn, isFromBehind, 30, 0.1f), "") << "Stage " << stage << (isFromBehind ? " from behind" : " from above");
}

TEST_F(Cameras, LeanFromAboveTowardsWhomASquadFightsThatRunsAbout)
{
    for (int const stage : {1021, 1082, 501})
        EXPECT_EQ(Watch(SampleSetup(stage, 20, {}), Player::LeavesItToTheSquad, false, 60, 0.05f), "") << "Stage " << stage;
}

TEST_F(Cameras, ShowFromAboveWhomASkillStrikesInANarrowWindow)
{
    auto const wide = std::exchange(GetFrame().size, {900, 675});
    for (int const stage : {1032, 504})
        EXPECT_EQ(Watch(SampleSetup(stage, 20, {}), Player::LeavesItToTheSquad, false, 60, 0.1f), "") << "Stage " << stage;
    GetFrame().size = wide;
}

TEST_F(Cameras, LeanFromAboveTowardsWhoShootsAtAUnitThatDoesNotReachHim)
{
    Seen seen(Fight(510, {}));
    auto& battle = *seen.battle;
    battle.camera->SetThirdPerson(false);
    seen.Enter();
    auto const wait = [&](float seconds) {
        for (float time = 0; time < seconds; time += Duel::FrameTime)
            seen.Step();
    };
    wait(4);
    auto const* led = battle.units->PosessedUnit();
    constexpr float away = 122, buttons = 0.83f;      // they begin there
    battle.units->MoveAvoidancePosition(NearestEnemy(battle, led->Position())->Position() - glm::vec3(0, 0, away));
    wait(6);
    ASSERT_EQ(led->MainTarget(), nullptr);
    auto const* view = battle.camera->View();
    EXPECT_LT(view->ToPixel(NearestEnemy(battle, led->Position())->Position()).y, buttons * view->Size().y);
}

TEST_F(Cameras, ShowTheWholeAreaOfAnEvasion)
{
    Seen seen(SampleSetup(1051, 20, {}));
    seen.Enter();
    auto& camera = *seen.battle->camera;
    constexpr float line = 0.336f, gauges = 0.87f;    // where the one that asks for a touch ends, and these begin
    for (float const radius : {64.0f, 84.0f})        // the least and the most that skills grant
    {
        camera.SetEmergencyAvoidanceCamera(glm::vec3(0), radius);
        seen.Step();
        for (auto const& way : {glm::vec3(1, 0, 0), glm::vec3(-1, 0, 0), glm::vec3(0, 0, 1), glm::vec3(0, 0, -1)})
        {
            auto const place = glm::vec2(camera.View()->ToPixel(way * radius)) / camera.View()->Size();
            EXPECT_TRUE(place.x > 0 && place.x < 1 && place.y > line && place.y < gauges) << radius << ": " << place.x << " " << place.y;
        }
    }
}

TEST_F(Cameras, AreWhereTheyWereAfterTheLookAtAnEvasion)
{
    Seen seen(Fight(504, {}));       // much stands in their way there
    auto& battle = *seen.battle;
    battle.units->IsAutoMove = true;
    battle.camera->SetThirdPerson(true);
    seen.Enter();
    auto const step = [&](int frames) {
        for (int frame = 0; frame < frames; ++frame)
            seen.Step();
        return battle.camera->View()->Object().transform.Position();
    };
    for (int second = 0; second < 30; ++second)
    {
        auto const before = step(60);
        battle.time.SetPause(PauseReason::Avoidance, true);
        battle.camera->SetEmergencyAvoidanceCamera(glm::vec3(0), 64);
        step(30);
        battle.camera->RevertToCameraBeforeAvoidance();
        EXPECT_LT(glm::distance(step(1), before), 0.1f) << second;
        battle.time.SetPause(PauseReason::Avoidance, false);
    }
}

TEST_F(Cameras, TurnWithoutALeapWhereverThePlayerWantsThem)
{
    auto const config = LocalDataModel::Get<LocalData::UserConfigData>();
    auto const usual = *config;
    for (auto const& place : {glm::ivec3(0, 0, 0), glm::ivec3(0, 5, 0), glm::ivec3(0, 10, -20), glm::ivec3(30, 5, 80)})
    {
        config->battle3DCameraCameraPositionX = place.x;
        config->battle3DCameraCameraPositionY = place.y;
        config->battle3DCameraCameraPositionZ = place.z;
        Seen seen(Fight(1032, {}));
        auto& battle = *seen.battle;
        battle.units->IsAutoMove = battle.units->IsAutoSkill = true;
        battle.camera->SetThirdPerson(true);
        seen.Enter();
        seen.Step();
        auto before = battle.camera->View()->Object().transform.Forward();
        int leaps = 0;
        for (float time = 0; time < 45; time += Duel::FrameTime)
        {
            seen.Step();
            auto const way = battle.camera->View()->Object().transform.Forward();
            leaps += !(glm::dot(way, std::exchange(before, way)) > 0.97f);
        }
        EXPECT_EQ(leaps, 0) << place.x << " " << place.y << " " << place.z;
    }
    *config = usual;
}

TEST_F(Cameras, FindTheFieldFree)
{
    std::set<std::filesystem::path> grounds;
    for (auto const* row : Master::BattleStageMaster::GetAllRecords())
        grounds.insert(StageFile(*row));
    for (auto const& ground : grounds)
        EXPECT_EQ(Things(StageData::Load(ground)).OnField(BattleSystemParameter().fieldRadius), std::set<std::string>()) << ground;
}
