#include "ui/list/RecyclingList.h"

#include "app/motion/Motion.h"
#include "platform/Clock.h"
#include "platform/content/Template.h"
#include "platform/ui/Look.h"

namespace ziz {

namespace {

/// Like %, but never below 0.
int Wrap(int number, int count)
{
    return (number % count + count) % count;
}

}

void RecyclingList::MakeLook()
{
    if (axis == ListAxis::Vertical && !endless && !verticalScrollbar)
    {
        verticalScrollbar = LoadTemplate<Scrollbar>("kit/ScrollBeside", Object());
        bar = verticalScrollbar->Object().GetOrAdd<CanvasGroup>();
        bar->alpha = 0;
    }
    Look::GiveBackground(Object(), nullptr, {0, 0, 0, 0});  // its rows stand on the screen itself
    ScrollRect::MakeLook();
}

void RecyclingList::PrepareContent()
{
    content->SetAnchors({0, 1});
    content->SetPivot({0, 1});
}

void RecyclingList::UseCells(std::string_view path, ComponentType const& type, PrepareCell prepare)
{
    for (auto const& cell : cells)
        cell->Object().Destroy();
    cells.clear();
    Dress();
    original = GetTemplate(path, &type, {axis == ListAxis::Vertical, View().Size()});
    prepareCell = std::move(prepare);
}

void RecyclingList::UseRows(int rowCount, ShowRow show)
{
    if (!original)
        throw std::logic_error("a list got rows before cells");
    for (auto const& cell : cells)
    {
        cell->showing.Cancel();
        cell->isOutdated = true;
    }
    count = rowCount;
    showRow = std::move(show);
    Arrange();
    if (!endless)
        SetScrolled(std::clamp(Scrolled(), 0.0f, std::max(0.0f, grid.length - ViewLength())));
    if (std::exchange(isNew, false))
        for (int i = 0; auto* cell : Cells())
            Motion::EnterCell(cell->Object(), i++);
}

std::vector<AnyListCell*> RecyclingList::Cells() const
{
    std::vector<AnyListCell*> shown;
    for (auto const& cell : cells)
        if (cell->index != AnyListCell::None)
            shown.push_back(cell.Get());
    std::ranges::sort(shown, {}, &AnyListCell::place);
    return shown;
}

RecyclingList::Grid RecyclingList::Measure() const
{
    int const along = Along(), across = 1 - along;
    auto const view = View().Size();
    auto const& model = *original->transform.rect;
    glm::vec2 const stretch = model.AnchorMax() - model.AnchorMin();

    Grid wanted;
    wanted.lanes = lanes > 0 ? lanes : std::max(1, int((view[across] + spacing[across]) / (model.SizeDelta()[across] + spacing[across])));
    glm::vec2 room = view;
    room[across] = (view[across] - spacing[across] * float(wanted.lanes - 1)) / float(wanted.lanes);
    wanted.cell = room * stretch + model.SizeDelta();
    wanted.step = glm::max(wanted.cell + spacing, glm::vec2(1));
    wanted.side = (view[across] - wanted.step[across] * float(wanted.lanes) + spacing[across]) / 2;
    wanted.lines = (count + wanted.lanes - 1) / wanted.lanes;
    wanted.seenLines = int(view[along] / wanted.step[along]) + 2;
    wanted.length = 2 * margin + float(wanted.lines) * wanted.step[along] - (count > 0 ? spacing[along] : 0);
    return wanted;
}

void RecyclingList::Arrange()
{
    if (auto const wanted = Measure(); wanted != grid)
    {
        grid = wanted;
        Resize();
    }

    int first = int(std::floor((Scrolled() - margin) / grid.step[Along()]));
    int lines = count > 0 ? grid.seenLines : 0;
    if (!endless)
    {
        lines = std::min(lines, grid.lines);
        first = std::clamp(first, 0, grid.lines - lines);
    }
    int const from = first * grid.lanes;
    int const end = endless ? from + lines * grid.lanes : std::min(from + lines * grid.lanes, count);

    while (int(cells.size()) < lines * grid.lanes)
        AddCell();
    int const size = int(cells.size());
    for (int i = 0; i < size; ++i)
    {
        int const place = from + Wrap(i - from, size);
        Show(*cells[size_t(i)], place < end ? std::optional(place) : std::nullopt);
    }
}

/// After the view, the settings or the number of rows changed.
void RecyclingList::Resize()
{
    int const along = Along();
    auto size = View().Size();
    if (!endless)
        size[along] = grid.length;
    content->SetSize(size);

    bool const scrolls = endless || grid.length > ViewLength();
    horizontal = scrolls && along == 0;
    vertical = scrolls && along == 1;
    if (endless)
        movement = ScrollMovement::Free;
    if (!scrolls)
    {
        gliding.Stop();
        content->SetAnchoredPosition({0, 0});
    }
    for (auto const& cell : cells)
        Put(*cell);
}

void RecyclingList::AddCell()
{
    auto& cell = *Instantiate(*original, &content->Object()).Get<AnyListCell>();
    cell.SetActive(false);
    cells.emplace_back(cell);
    prepareCell(cell);
}

void RecyclingList::Show(AnyListCell& cell, std::optional<int> place)
{
    int const index = place ? Wrap(*place, count) : AnyListCell::None;
    bool const isShown = cell.index == index && !cell.isOutdated;
    if (isShown && place.value_or(cell.place) == cell.place)
        return;

    cell.place = place.value_or(cell.place);
    Put(cell);
    if (isShown)
        return;
    cell.index = index;
    cell.isOutdated = false;
    cell.SetActive(place.has_value());
    cell.showing.Cancel();
    if (place)
        cell.showing = showRow(cell, index);
}

void RecyclingList::Put(AnyListCell& cell) const
{
    int const along = Along(), across = 1 - along;
    int const lane = Wrap(cell.place, grid.lanes), line = (cell.place - lane) / grid.lanes;
    cell.rect.SetFromEdge(along, margin + float(line) * grid.step[along], grid.cell[along]);
    cell.rect.SetFromEdge(across, grid.side + float(lane) * grid.step[across], grid.cell[across]);
}

/// How much of the content lies before the view.
float RecyclingList::Scrolled() const
{
    auto const position = content->AnchoredPosition();
    return Along() == 1 ? position.y : -position.x;
}

void RecyclingList::SetScrolled(float distance)
{
    content->SetAnchoredPosition(Along() == 1 ? glm::vec2(0, distance) : glm::vec2(-distance, 0));
    Arrange();
}

/// What has to be scrolled to see this row there.
float RecyclingList::WayTo(int index, ListPlace place) const
{
    int const along = Along();
    float const start = float(index / grid.lanes) * grid.step[along], view = ViewLength();
    float const free = view - grid.cell[along] - 2 * margin;
    float const way = start - (place == ListPlace::First ? 0 : place == ListPlace::Center ? free / 2 : free);
    return endless ? way : std::clamp(way, 0.0f, std::max(0.0f, grid.length - view));
}

void RecyclingList::ScrollTo(int index, ListPlace place)
{
    gliding.Stop();
    StopMovement();
    SetScrolled(WayTo(index, place));
}

Tween RecyclingList::ScrollTo(int index, ListPlace place, float seconds, Ease ease)
{
    gliding.Stop();
    StopMovement();
    gliding = TweenValue(*this, Scrolled(), WayTo(index, place), seconds, [this](float way) { SetScrolled(way); }, {.ease = ease});
    return gliding;
}

void RecyclingList::OnBeginDrag(PointerEvent& event)
{
    gliding.Stop();
    ScrollRect::OnBeginDrag(event);
}

void RecyclingList::OnLateUpdate()
{
    ScrollRect::OnLateUpdate();
    if (showRow)
        Arrange();
    if (bar)
        ShowBar();
}

void RecyclingList::ShowBar()
{
    constexpr float slow = 10, appearing = 0.2f, vanishing = 0.5f;
    constexpr double staying = 1;
    auto const& clock = GetClock();
    if (vertical && (IsDragging() || std::abs(Velocity().y) > slow))
        movedAt = clock.unscaledTime;
    bool const isSeen = movedAt > 0 && clock.unscaledTime < movedAt + staying;
    bar->alpha = std::clamp(bar->alpha + clock.unscaledDelta / (isSeen ? appearing : -vanishing), 0.0f, 1.0f);
    bar->blocksTouches = bar->alpha > 0;
}

}
