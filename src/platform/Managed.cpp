#include "platform/Managed.h"

namespace platform {

void AddRef(Life* life)
{
    if (life)
        ++life->refs;
}

void DropRef(Life* life)
{
    if (life && --life->refs == 0)
        delete life;
}

Managed::~Managed()
{
    life->alive = false;
    if (life->end)
        life->end->Cancel();
    life->object = nullptr;
    DropRef(life);
}

CancelToken Managed::Token() const
{
    if (!life->end)
    {
        life->end.emplace();
        if (!life->alive)
            life->end->Cancel();
    }
    return life->end->Token();
}

void Managed::End(Life& life)
{
    // OnRelease may make and drop owners of this very object.
    if (!std::exchange(life.isEnding, true))
    {
        ++life.keepers;
        try
        {
            life.object->OnRelease();
        }
        catch (...)
        {
            LogException(std::current_exception(), "the end of an object");
        }
        life.alive = false;
        if (life.end)
            life.end->Cancel();
        --life.keepers;
    }
    Collect(life);
}

void Managed::Collect(Life& life)
{
    if (life.object && life.owners == 0 && life.keepers == 0)
        delete life.object;
}

Keep::Keep(Managed const* object)
{
    if (!object || object->GetLife()->owners == 0)
        return;
    life = object->GetLife();
    ++life->keepers;
}

void Keep::Drop()
{
    auto* kept = std::exchange(life, nullptr);
    if (!kept)
        return;
    --kept->keepers;
    if (!kept->alive)
        Managed::Collect(*kept);
}

}
