// Trees of objects from text files: `content/PATH.tree` describes one. See docs/content.md.
#pragma once

#include "platform/SceneObject.h"

namespace platform {

/// A new tree below `parent`, and its component of class C. What the file leaves open, and everything if there is no
/// file, is made from the fields of C.
template <class C>
C& LoadTemplate(std::string_view path, SceneObject& parent);
/// The same for a tree that needs no class. Without a file it is a sign that says so.
SceneObject& LoadTemplate(std::string_view path, SceneObject& parent, ComponentType const* type = nullptr);

/// The room that widgets find where a tree is to be.
struct TemplateRoom
{
    bool isRow = false;
    std::optional<glm::vec2> size;      ///< none where there are no widgets

    static TemplateRoom In(SceneObject const& parent);
};

/// What the copies are made of. It never wakes.
SceneObject& GetTemplate(std::string_view path, ComponentType const* type, TemplateRoom const& room);

/// Reads the files anew from now on.
void ForgetTemplates();

template <class C>
C& LoadTemplate(std::string_view path, SceneObject& parent)
{
    return *LoadTemplate(path, parent, &ComponentTypeOf<C>()).template Get<C>();
}

}
