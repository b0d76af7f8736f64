// What a class without a layout file looks like: each reference among its fields gets an object of the field's name
// that carries what the reference asks for. So every screen can be seen and tapped from the day its class exists.
#pragma once

#include "platform/Geometry.h"
#include "platform/SceneObject.h"

#include <unordered_map>

namespace platform {

/// Some may have been replaced: their memory stays, so that no later object is taken for one of them.
using KeptObjects = std::unordered_map<SceneObject const*, Keep>;

class FieldTree
{
public:
    /// Widgets are laid out in this room below the root and show their names. Without room there are none.
    explicit FieldTree(std::optional<glm::vec2> room) : room(room) {}

    /// Finds or makes it, and aims the references that it leaves open.
    Component& Add(SceneObject& object, ComponentType const& type);

    /// One more, with what a list above asks for if it is called like it.
    SceneObject& AddChild(SceneObject& parent, std::string const& name);

    /// Whether the object was made here, and nobody has taken it over yet.
    bool IsMade(SceneObject const& object) const { return made.contains(&object); }
    void TakeOver(SceneObject const& object);

    /// What lines and copied trees brought under a field's name takes the place of what was made for the field, and gets
    /// the field's class if it lacks it. Lists get everything that is called like them.
    void Finish();

private:
    /// A reference to aim at an object of this name, below the one that has it.
    struct Slot
    {
        std::string name;
        Type const* type;
        void* reference;
        Ref<SceneObject> owner;
    };

    struct List
    {
        std::string name;
        Type const* type;
        void* list;
        Ref<SceneObject> owner;
    };

    void FindSlots(FieldList fields, void* record, SceneObject& owner, std::vector<Slot>& found);
    static bool AimAtPresent(Slot const& slot);
    void DressLists();
    void Settle(Slot const& slot);
    /// Gives the field's class to what is called like it. False if nothing is.
    bool Dress(Slot const& slot);
    std::vector<SceneObject*> Given(Slot const& slot) const;
    void Make(Slot const& slot, Rect const& place);
    void AddWhatFits(SceneObject& object, Slot const& slot);
    void ShowName(SceneObject& object);

    std::optional<glm::vec2> room;
    KeptObjects made;
    std::map<SceneObject const*, Ref<SceneObject>> signs;    ///< that tell the names of what was made
    std::vector<Slot> slots;
    std::vector<List> lists;
    bool isFinishing = false;    ///< no more lines will describe what is made
};

/// Aims a reference at an object, or at the component on it that fits. False if nothing does.
bool Aim(Type const& type, void* reference, SceneObject& object);

/// That of a component, or itself. Null for none.
SceneObject* ObjectOf(Managed* target);

}
