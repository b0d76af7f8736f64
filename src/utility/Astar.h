// Finds a way over a hand-made graph of points in a scene.
#pragma once

#include "platform/SceneObject.h"

namespace Extensions::astar {

/// A point of the graph, linked to others.
class Node : public Component
{
public:
    std::vector<Ref<Node>> linkNodes;

    glm::vec3 Point() const { return Object().transform.Position(); }

    FIELDS(Node, linkNodes)
};

/// Stands on the object whose children are the points.
class Astar : public Component
{
public:
    /// Makes its links lead both ways.
    void AddNode(Node& node);

    /// Null if there is none.
    Node* Find(std::string_view name) const;
    /// The nearest.
    Node* Find(glm::vec3 point) const;
    Node* GetNode(size_t id) const { return nodes.at(id).Get(); }

    /// The points from start to target, or none if they are not connected. Looks first where the target
    /// seems near and takes the first way it finds, which is not always the shortest.
    std::vector<Node*> Process(Node* start, Node* target) const;

private:
    void OnWake() override;

    std::vector<Ref<Node>> nodes;
};

}
