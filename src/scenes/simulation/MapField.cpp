#include "scenes/simulation/MapField.h"

#include "framework/assets/ExternalResources.h"
#include "platform/content/Template.h"

#include <glm/gtc/constants.hpp>

namespace ziz {

CONTENT_COMPONENT(MapField)

using namespace Simulation;

namespace {

/// Neighbouring squares are so far apart.
constexpr float Across = 230, Down = 100;
/// From a square's point to the middle of its picture, and to the foot of what stands on it.
constexpr glm::vec2 TileOffset{0, -12}, ThingOffset{0, 46}, PieceOffset{0, 9};
/// A way leaves the middle of its squares free.
constexpr float FreeWay = 150;

Color Named(std::string_view name) { return ParseColor(name).value_or(White); }

Tween Slide(RectTransform& rect, glm::vec2 to, float seconds)
{
    auto const from = rect.AnchoredPosition();
    auto const go = [&rect, from, to](float share) { rect.SetAnchoredPosition(glm::mix(from, to, share)); };
    return TweenValue(rect, 0, 1, seconds, go);
}

void Clear(SceneObject& layer)
{
    for (auto const& child : std::vector(layer.GetChildren().begin(), layer.GetChildren().end()))
        child->Destroy();
}

}

glm::vec2 MapField::PlaceOf(int square, Standing standing) const
{
    auto const* mass = map->getMass(square);
    if (!mass)
        return {};
    auto const& master = mass->master;
    switch (standing)
    {
    case Standing::Left: return glm::vec2(master.leftX, master.leftY) * zoom;
    case Standing::Right: return glm::vec2(master.rightX, master.rightY) * zoom;
    default: return glm::vec2(master._2dX, master._2dY) * zoom;
    }
}

Image& MapField::Put(Ref<Image> const& original, SceneObject& layer, glm::vec2 place)
{
    auto& copy = *Instantiate(original->Object(), &layer).Get<Image>();
    copy.rect.SetAnchoredPosition(place);
    copy.rect.SetSize(original->rect.Size() * zoom);
    copy.SetActive(true);
    return copy;
}

void MapField::Show(data::rt::SimulationMap& shown, MapPlay const& play)
{
    map = &shown;
    float widest = 1;
    for (auto const& mass : map->Masses)
        widest = std::max(widest, std::abs(mass.master._2dX) + Across * 0.7f);
    constexpr float usual = 1.3f, freeWidth = 1090;
    zoom = std::min(usual, freeWidth / widest);

    ShowWilderness();
    ShowSquares();
    ShowPieces(play);
    Refresh(play);
}

/// The map's own squares lie lit among cold ones.
void MapField::ShowWilderness()
{
    auto const isOwn = [this](glm::vec2 place) {
        return std::ranges::any_of(map->Masses, [&](auto const& mass) {
            return std::abs(mass.master._2dX - place.x) < Across / 2 && std::abs(mass.master._2dY - place.y) < Down / 2;
        });
    };
    auto const& first = map->Masses.front().master;
    Ref<Image> const kinds[] = {plain, rock, plain, plain, water, rock, plain};
    for (int row = 7; row >= -7; --row)
        for (int column = -3; column <= 10; ++column)
        {
            glm::vec2 const place{first._2dX + Across * float(column), first._2dY + Down * float(row)};
            if ((column + row) % 2 != 0 || isOwn(place))
                continue;
            auto const& kind = kinds[size_t(column * 5 + row * 3 + 70) % std::size(kinds)];
            Put(kind, *ground, (place + TileOffset) * zoom).SetColor(Named(kind == water ? "#6a6a90" : "#2b61b2"));
        }
}

void MapField::ShowSquares()
{
    // Those behind come first.
    std::vector<data::rt::SimulationMass const*> order;
    for (auto const& mass : map->Masses)
        order.push_back(&mass);
    std::ranges::stable_sort(order, std::greater(), [](auto const* mass) { return mass->master._2dY; });
    for (auto const* mass : order)
    {
        auto const& master = mass->master;
        glm::vec2 const place{master._2dX, master._2dY};
        bool const hasStory = master.massType == SimulationMassType::StageGimic && master.stageGimmickType == SimulationStageGimmickType::Adventure;
        auto const& kind = master.massTag == SimulationMassTag::StartMass ? start : hasStory ? city : master.massId % 3 ? plain : rock;
        squares.push_back(Put(kind, *ground, (place + TileOffset) * zoom).Object());

        for (auto const& line : mass->lines())
            ShowWay(*ways, glm::vec2(line.position) * zoom, line.angle, line.length, {1, 0.95f, 0.89f, 0.55f});
        if (hasStory || master.itemMassType == SimulationItemMassType::Recovery)
        {
            auto& thing = Put(hasStory ? story : item, *things, (place + ThingOffset) * zoom);
            if (!hasStory && !master.IconName().empty())
                ExternalResources::Show(thing, MapPicture(master.IconName())).Forget();
            items[master.massId] = thing.Object();
        }

        auto& touch = LoadTemplate<Button>("simulation/Square", *touches);
        touch.Object().name = fmt::format("square {}", master.massId);
        touch.rect.SetAnchoredPosition(place * zoom);
        touch.rect.SetSize(touch.rect.Size() * zoom);
        touch.onClick.Subscribe(*this, [this, square = master.massId] { onTouch.Send(square); });
        touch.onLongPress.Subscribe(*this, [this, square = master.massId] { onHold.Send(square); });
    }
}

void MapField::ShowWay(SceneObject& layer, glm::vec2 middle, float degrees, float length, Color const& color)
{
    auto& shown = Put(way, layer, middle);
    shown.rect.SetSize({(length - FreeWay) * zoom, way->rect.Height()});
    shown.Object().transform.localRotation = glm::angleAxis(glm::radians(degrees), glm::vec3(0, 0, 1));
    shown.SetColor(color);
}

/// Those who have fought stand beside each other until the loser leaves.
void MapField::ShowPieces(MapPlay const& play)
{
    auto const place = [this](auto& piece, int square, Standing standing) {
        piece.Object().transform.rect->SetAnchoredPosition(PlaceOf(square, standing) + PieceOffset * zoom);
    };
    for (auto const& enemy : play.Enemies())
    {
        int const square = enemy->state.currentMassId;
        if (enemy->isBoss())
            Put(nest, *things, PlaceOf(square) + ThingOffset * zoom);
        auto& piece = LoadTemplate<EnemyPiece>("simulation/Enemy", *pieces);
        piece.Show(*enemy);
        place(piece, square, play.SquadOn(square) ? Standing::Right : Standing::Middle);
        enemies[enemy->unitNum()] = piece;
    }
    for (auto const& squad : play.Squads())
    {
        int const square = squad->info.currentMassId;
        auto& piece = LoadTemplate<SquadPiece>("simulation/Squad", *pieces);
        piece.Show(*squad);
        place(piece, square, play.EnemyOn(square) ? Standing::Left : Standing::Middle);
        squads[squad->GroupNum] = piece;
    }
}

Task<> MapField::Open()
{
    constexpr float rise = 0.35f, wave = 0.0004f, appear = 0.5f;
    ways->transform.localScale = glm::vec3(1);
    FadeTo(*ways, 0, 0);
    FadeTo(*things, 0, 0);
    FadeTo(*pieces, 0, 0);
    FadeTo(*marks, 0, 0);
    std::vector<Tween> rising;
    for (auto const& square : squares)
    {
        square->transform.localScale = glm::vec3(0);
        float const delay = (square->transform.rect->AnchoredPosition().x + 1200) * wave;
        rising.push_back(ScaleTo(*square, glm::vec3(1), rise, {.ease = Ease::OutBack, .delay = delay}));
    }
    for (auto const& tween : rising)
        co_await tween;
    FadeTo(*things, 1, appear);
    FadeTo(*pieces, 1, appear);
    FadeTo(*marks, 1, appear);
    co_await FadeTo(*ways, 1, appear);
}

void MapField::Refresh(MapPlay const& play)
{
    for (auto const& [square, thing] : items)
    {
        auto const* mass = map->getMass(square);
        thing->SetActive(!mass->itemAcquired() && !mass->stageGimmickActivated());
    }
    for (auto const& [number, piece] : squads)
        if (auto const squad = play.FindSquad(number); squad && piece)
            piece->ShowState(squad == play.Chosen() && !play.IsEnemyTurn(), !MapPlay::MayStillAct(squad));
    for (auto const& [number, piece] : enemies)
        if (auto const enemy = play.FindEnemy(number); enemy && piece)
            piece->SetAimedAt(play.IsAimedAt(enemy));

    Clear(*marks);
    auto const squad = play.Chosen();
    for (int const square : play.ReachableSquares())
    {
        auto const color = Named(play.EnemyOn(square) ? "loss" : "lamp");
        auto const from = PlaceOf(squad->info.currentMassId), to = PlaceOf(square);
        Put(mark, *marks, to + TileOffset * zoom).SetColor(color);
        auto const between = to - from;
        ShowWay(*marks, (from + to) / 2.0f, glm::degrees(std::atan2(between.y, between.x)), glm::length(between) / zoom, color);
    }
}

SceneObject* MapField::Find(Piece piece) const
{
    if (piece.isEnemy)
    {
        auto const found = enemies.find(piece.number);
        return found != enemies.end() && found->second ? &found->second->Object() : nullptr;
    }
    auto const found = squads.find(piece.number);
    return found != squads.end() && found->second ? &found->second->Object() : nullptr;
}

void MapField::Turn(Piece piece, float way) const
{
    if (piece.isEnemy)
        enemies.at(piece.number)->LookAlong(way);
    else
        squads.at(piece.number)->LookAlong(way);
}

/// Two who meet look at each other.
Tween MapField::Move(Piece piece, int square, Standing standing, float seconds)
{
    auto* const object = Find(piece);
    if (!object)
        return {};
    auto& rect = *object->transform.rect;
    auto const place = PlaceOf(square, standing) + PieceOffset * zoom;
    Turn(piece, standing == Standing::Left ? 1 : standing == Standing::Right ? -1 : place.x - rect.AnchoredPosition().x);
    Clear(*marks);
    if (seconds > 0)
        return Slide(rect, place, seconds);
    rect.SetAnchoredPosition(place);
    return {};
}

Task<> MapField::Swap(Piece one, Piece other, float seconds)
{
    auto* const first = Find(one);
    auto* const second = Find(other);
    if (!first || !second)
        co_return;
    auto &left = *first->transform.rect, &right = *second->transform.rect;
    auto const start = left.AnchoredPosition();
    float const way = right.AnchoredPosition().x - start.x;
    Turn(one, way);
    Turn(other, -way);
    Clear(*marks);
    auto const going = Slide(left, right.AnchoredPosition(), seconds);
    auto const coming = Slide(right, start, seconds);
    co_await going;
    co_await coming;
}

Task<> MapField::Remove(Piece piece, bool isAtOnce)
{
    constexpr float flicker = 0.12f, fall = 0.4f;
    Ref<SceneObject> const object = Find(piece);
    if (!object)
        co_return;
    if (isAtOnce)
        co_return object->SetActive(false);
    TweenOptions const flickering{.rounds = 4, .isBackAndForth = true};
    co_await FadeTo(*object, 0.3f, flicker, flickering);
    if (object)
        ScaleTo(*object, glm::vec3(0.4f), fall, {.ease = Ease::InQuad});
    if (object)
        co_await FadeTo(*object, 0, fall);
    if (object)
        object->SetActive(false);
}

}
