// Builds the tree that a file describes on top of what the fields of its classes ask for.
#pragma once

#include "platform/content/FieldTree.h"
#include "platform/content/LineReader.h"

namespace platform {

class TemplateReader
{
public:
    TemplateReader(ContentFile const& file, SceneObject& root, FieldTree& tree) : file(file), root(root), tree(tree) {}

    void Read();

private:
    /// A line with the values of a component, or of the object itself.
    struct Settings
    {
        SceneObject* object;
        Component* component;
        ContentLine const* line;
    };

    void ReadStructure(SceneObject& object, std::vector<ContentLine> const& lines);
    void ReadComponent(SceneObject& object, ContentLine const& line, std::string_view name);
    void ReadChild(SceneObject& parent, ContentLine const& line);
    SceneObject* FindOpen(SceneObject& parent, std::string_view name) const;
    void Place(SceneObject& child, SceneObject& parent) const;

    void FindMisspelt() const;
    void ReadSettings(Settings const& each);
    bool Aim(SceneObject& from, Type const& type, void* reference, std::string const& path);
    SceneObject* Resolve(SceneObject& from, Type const& type, std::string_view path) const;

    ContentFile const& file;
    SceneObject& root;
    FieldTree& tree;
    KeptObjects described;
    std::vector<std::pair<std::string, int>> added;    ///< names that no field has, and their lines
    std::vector<Settings> settings;    ///< read last, when there is everything that they may refer to
};

}
