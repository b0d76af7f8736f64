// Draws all machines and things. Equal models take one call.
#pragma once

#include "platform/graphics/Gl.h"
#include "platform/world/render/WorldPicture.h"
#include "platform/world/render/WorldQuality.h"

namespace platform {

class FigureDrawer
{
public:
    /// Early bodies come before the ground, which hides what lies below it; late ones stand on it. Where silhouettes show, the stage's things come
    /// first of all: nothing else hides anybody.
    enum Layer { Things, Early, Late, Outline, Shadow, LayerCount };

    FigureDrawer();

    /// Sorts out what can be seen, and where its nodes are.
    void Prepare(WorldPicture const& picture, glm::mat4 const& shadowCamera, int height, WorldQuality const& quality);
    void Draw(Layer layer);
    void DrawEchoes();
    /// Each with a white edge, by a program that takes its colour and how much wider than the body it is.
    void DrawSilhouettes(uint32_t program) const;

    uint32_t Nodes() const { return nodes[turn]; }
    int Triangles() const { return triangles; }
    bool HasEdges() const { return hasEdges; }
    bool HasSilhouettes() const { return !silhouettes.empty(); }

private:
    struct GpuMesh
    {
        GlVertexArray array;
        GlBuffer corners, indices;
        int size = 0;
    };

    /// As the shaders read it.
    struct Instance
    {
        glm::vec4 first;
        glm::vec4 flash;
        glm::vec4 stains;
        glm::vec4 edge;
    };

    /// A model in one of its two forms, and the figures that look like it: by rank, the nearest first, those with a shadow before others.
    struct Form
    {
        GpuMesh body, hull, shade;               ///< the last one throws the shadow, and is simpler than the hull
        GlBuffer instances;
        std::vector<Instance> list;
        std::array<int, LayerCount> counts{};
        int solids = 0, echoes = 0, shadedEchoes = 0;
        bool isEarly = false;
    };

    struct Kind
    {
        std::shared_ptr<Model const> model;      ///< keeps it, so that no other model takes its place
        bool isThing = false;                    ///< of the stage
        float size = 0;                          ///< no corner is farther from its middle
        std::array<Form, 2> forms;               ///< near and far
        std::vector<std::vector<glm::vec3>> corners;     ///< of each node, as seen from afar
    };

    /// Those with a coloured edge come first: whoever precedes the last outline of a form gets one, too.
    enum class Rank { Edged, Solid, ShadedEcho, Echo };

    struct Seen
    {
        Rank rank;
        float distance;
        Figure const* figure;
        Kind* kind;

        auto operator<=>(Seen const& other) const { return std::tuple(rank, distance) <=> std::tuple(other.rank, other.distance); }
    };

    struct Silhouette
    {
        Form const* form;
        size_t instance;
        Color color;
    };

    Kind& KindOf(std::shared_ptr<Model const> const& model);
    static GpuMesh Upload(struct Mesh const& mesh, uint32_t instances);
    static Rank RankOf(Figure const& figure);
    static bool IsSunk(Figure const& figure, Kind const& kind);
    static void PointAtInstances(GpuMesh const& mesh, Form const& form, size_t first);
    static void DrawEchoes(GpuMesh const& mesh, Form const& form, int count);
    void Place(Seen const& seen, Form& form, bool isShaded);
    void UploadNodes();

    std::map<Model const*, size_t> numbers;
    std::vector<std::unique_ptr<Kind>> kinds;    ///< in the order in which they came
    std::vector<Silhouette> silhouettes;
    std::vector<glm::vec4> rows;                 ///< of all nodes' matrices
    std::array<GlTexture, 3> nodes;              ///< in turn, so that none is written to while a frame still needs it
    size_t turn = 0;
    bool isSoftware;
    int triangles = 0;
    bool hasEdges = false;
};

}
