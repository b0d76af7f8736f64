#include "platform/graphics/ShelfPacker.h"

namespace platform {

ShelfPacker::ShelfPacker(int size) : size(size), shelves{{0, size, {{0, size}}}} {}

std::optional<glm::ivec2> ShelfPacker::Add(glm::ivec2 wanted)
{
    auto shelf = FindShelf(wanted);
    if (shelf == shelves.end())
        return std::nullopt;

    int const height = (wanted.y + 7) / 8 * 8;
    if (shelf->IsEmpty() && shelf->height > height)
    {
        Shelf const rest{shelf->y + height, shelf->height - height, {{0, size}}};
        shelf->height = height;
        shelf = shelves.insert(shelf + 1, rest) - 1;
    }

    auto& places = shelf->places;
    auto const place = std::ranges::find_if(places, [&](Place const& place) { return !place.isUsed && place.width >= wanted.x; });
    int const x = place->x, rest = place->width - wanted.x;
    *place = {x, wanted.x, true};
    if (rest > 0)
        places.insert(place + 1, {x + wanted.x, rest});
    return glm::ivec2(x, shelf->y);
}

/// Prefers a shelf that is hardly too high, then an empty one to cut, then whatever has room.
std::vector<ShelfPacker::Shelf>::iterator ShelfPacker::FindShelf(glm::ivec2 wanted)
{
    auto best = shelves.end();
    int bestWaste = size + 1;
    for (auto shelf = shelves.begin(); shelf != shelves.end(); ++shelf)
    {
        int const waste = shelf->IsEmpty() ? wanted.y / 4 : shelf->height - wanted.y;
        if (shelf->height < wanted.y || waste >= bestWaste)
            continue;

        if (std::ranges::any_of(shelf->places, [&](Place const& place) { return !place.isUsed && place.width >= wanted.x; }))
        {
            best = shelf;
            bestWaste = waste;
        }
    }
    return best;
}

void ShelfPacker::Remove(glm::ivec2 corner)
{
    auto const shelf = std::ranges::find(shelves, corner.y, &Shelf::y);
    auto& places = shelf->places;
    auto place = std::ranges::find(places, corner.x, &Place::x);
    place->isUsed = false;

    if (auto const next = place + 1; next != places.end() && !next->isUsed)
    {
        place->width += next->width;
        places.erase(next);
    }
    if (place != places.begin() && !(place - 1)->isUsed)
    {
        (place - 1)->width += place->width;
        places.erase(place);
    }
    if (shelf->IsEmpty())
        MergeShelves(shelf);
}

void ShelfPacker::MergeShelves(std::vector<Shelf>::iterator shelf)
{
    if (auto const next = shelf + 1; next != shelves.end() && next->IsEmpty())
    {
        shelf->height += next->height;
        shelves.erase(next);
    }
    if (shelf != shelves.begin() && (shelf - 1)->IsEmpty())
    {
        (shelf - 1)->height += shelf->height;
        shelves.erase(shelf);
    }
}

}
