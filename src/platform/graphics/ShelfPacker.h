// Finds room for many small rectangles in one big square, and takes it back.
#pragma once

#include "Common.h"

#include <glm/vec2.hpp>

namespace platform {

/// Rectangles of like height stand side by side on shelves. Free neighbours become one again.
class ShelfPacker
{
public:
    explicit ShelfPacker(int size);

    /// The corner of the room found; none if it is full.
    std::optional<glm::ivec2> Add(glm::ivec2 size);
    void Remove(glm::ivec2 corner);

private:
    struct Place
    {
        int x, width;
        bool isUsed = false;
    };

    struct Shelf
    {
        int y, height;
        std::vector<Place> places;

        bool IsEmpty() const { return places.size() == 1 && !places[0].isUsed; }
    };

    std::vector<Shelf>::iterator FindShelf(glm::ivec2 size);
    void MergeShelves(std::vector<Shelf>::iterator shelf);

    int size;
    std::vector<Shelf> shelves;    ///< from y = 0 on, without gaps
};

}
