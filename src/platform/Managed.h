// Objects that others refer to safely: a Ref reads as none once its object has ended, and a running task
// of an object keeps its memory until the task ends.
#pragma once

#include "Common.h"
#include "platform/Cancel.h"

namespace platform {

class Managed;

/// What stays of an object for those who still refer to it. Main thread only.
struct Life
{
    Managed* object;
    uint32_t refs = 0;
    uint32_t owners = 0;
    uint32_t keepers = 0;
    bool alive = true;
    bool isEnding = false;
    std::optional<CancelSource> end;
};

class Managed
{
public:
    Managed() : life(new Life{this}) { ++life->refs; }
    Managed(Managed const&) = delete;
    Managed& operator=(Managed const&) = delete;
    virtual ~Managed();

    bool IsAlive() const { return life->alive; }

    /// Is cancelled when the object ends.
    CancelToken Token() const;

    Life* GetLife() const { return life; }

protected:
    /// The last thing an object does, while overrides can still be reached.
    virtual void OnRelease() {}

    /// Ends the object though it still has owners: its references read as none, its subscriptions are over.
    void EndNow() { End(*life); }

private:
    template <class T> friend class Own;
    friend class Keep;
    friend class SceneObject;

    static void End(Life& life);
    static void Collect(Life& life);

    Life* life;
};

void AddRef(Life* life);
void DropRef(Life* life);

/// Says which member it is, if that can be found out.
[[noreturn]] void ThrowMissing(std::string_view type, bool wasSet, void const* reference);

template <class T>
constexpr std::string_view NameOfType()
{
    std::string_view name = __PRETTY_FUNCTION__;
    name = name.substr(name.find("T = ") + 4);
    return name.substr(0, name.find_first_of(";]"));
}

/// A reference that does not own. It reads as none when it was never set or its object has ended.
template <class T>
class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : pointer(object), life(object ? object->GetLife() : nullptr) { AddRef(life); }
    Ref(T& object) : Ref(&object) {}
    Ref(Ref const& other) : pointer(other.pointer), life(other.life) { AddRef(life); }
    Ref(Ref&& other) noexcept : pointer(std::exchange(other.pointer, nullptr)), life(std::exchange(other.life, nullptr)) {}
    template <std::derived_from<T> U>
    Ref(Ref<U> const& other) : Ref(other.Get()) {}
    ~Ref() { DropRef(life); }

    Ref& operator=(Ref other) noexcept
    {
        std::swap(pointer, other.pointer);
        std::swap(life, other.life);
        return *this;
    }

    T* Get() const { return life && life->alive ? pointer : nullptr; }

    T* operator->() const
    {
        auto* object = Get();
        if (!object)
            ThrowMissing(NameOfType<T>(), life != nullptr, this);
        return object;
    }
    T& operator*() const { return *operator->(); }

    explicit operator bool() const { return Get() != nullptr; }
    bool operator==(Ref const& other) const { return Get() == other.Get(); }
    bool operator==(T const* other) const { return Get() == other; }

private:
    T* pointer = nullptr;
    Life* life = nullptr;
};

/// Shared ownership: the object ends with its last owner.
template <class T>
class Own
{
public:
    Own() = default;
    Own(std::nullptr_t) {}
    explicit Own(T* object) : pointer(object) { Take(); }
    Own(Own const& other) : pointer(other.pointer) { Take(); }
    Own(Own&& other) noexcept : pointer(std::exchange(other.pointer, nullptr)) {}
    template <std::derived_from<T> U>
    Own(Own<U> const& other) : Own(other.Get()) {}
    ~Own() { Drop(); }

    Own& operator=(Own other) noexcept
    {
        std::swap(pointer, other.pointer);
        return *this;
    }

    T* Get() const { return pointer; }
    T* operator->() const { return pointer; }
    T& operator*() const { return *pointer; }
    explicit operator bool() const { return pointer != nullptr; }
    bool operator==(Own const& other) const = default;
    operator Ref<T>() const { return pointer; }

private:
    void Take()
    {
        if (pointer)
            ++pointer->GetLife()->owners;
    }

    void Drop()
    {
        if (!pointer)
            return;
        auto& life = *pointer->GetLife();
        if (--life.owners == 0)
            Managed::End(life);
    }

    T* pointer = nullptr;
};

/// Makes an object that ends properly: OnRelease first, then its memory when no task of it runs any more.
template <class T, class... Args>
Own<T> Make(Args&&... args)
{
    return Own<T>(new T(std::forward<Args>(args)...));
}

/// Keeps an owned object's memory, though the object itself may end.
class Keep
{
public:
    Keep() = default;
    explicit Keep(Managed const* object);
    Keep(Keep&& other) noexcept : life(std::exchange(other.life, nullptr)) {}
    Keep& operator=(Keep&& other) noexcept
    {
        std::swap(life, other.life);
        return *this;
    }
    ~Keep() { Drop(); }

    void Drop();

private:
    Life* life = nullptr;
};

}
