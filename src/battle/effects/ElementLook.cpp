#include "battle/effects/ElementLook.h"

#include "platform/content/ContentRecord.h"
#include "utility/Sequences.h"

namespace ziz::Battle {

namespace {

struct ElementLooks : ContentRecord<ElementLooks>
{
    std::vector<ElementLook> elements;

    FIELDS(ElementLooks, elements)
};

}

ElementLook const& ElementLook::Of(AttributeEffect element)
{
    static auto const all = ElementLooks::Load(ContentPath("battle/elements.txt"));
    auto const* found = FirstWith(all->elements, element, &ElementLook::element);
    return found ? *found : all->elements.at(0);
}

}
