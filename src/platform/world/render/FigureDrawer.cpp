#include "platform/world/render/FigureDrawer.h"

#include "platform/world/model/ModelMesh.h"

namespace platform {

using glm::vec3;
using glm::vec4;

namespace {

constexpr int NodeTextureWidth = 768, NodeTextureHeight = 64;    ///< the width is a multiple of three, and known to the shaders
constexpr float InkedDistance = 130;
constexpr int FlushedTriangles = 8000;

template <class T>
GlBuffer Fill(uint32_t kind, std::vector<T> const& data)
{
    auto buffer = MakeGlBuffer();
    glBindBuffer(kind, buffer);
    glBufferData(kind, ptrdiff_t(data.size() * sizeof(T)), data.data(), GL_STATIC_DRAW);
    return buffer;
}

void const* Offset(size_t bytes)
{
    return reinterpret_cast<void const*>(bytes);
}

/// Whether a ball is at least partly inside what a camera sees.
bool IsSeen(glm::mat4 const& camera, vec3 middle, float radius)
{
    auto const rows = glm::transpose(camera);
    for (int i = 0; i < 4; ++i)
    {
        auto const side = rows[3] + rows[i / 2] * (i % 2 ? 1.f : -1.f);
        if (glm::dot(side, vec4(middle, 1)) < -radius * glm::length(vec3(side)))
            return false;
    }
    return true;
}

}

FigureDrawer::FigureDrawer()
{
    isSoftware = std::string_view(reinterpret_cast<char const*>(glGetString(GL_RENDERER))).starts_with("llvmpipe");
    for (auto& texture : nodes)
    {
        texture = MakeGlTexture();
        glBindTexture(GL_TEXTURE_2D, texture);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA32F, NodeTextureWidth, NodeTextureHeight);
        for (auto const filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            glTexParameteri(GL_TEXTURE_2D, filter, GL_NEAREST);
    }
}

auto FigureDrawer::Upload(Mesh const& mesh, uint32_t instances) -> GpuMesh
{
    using Corner = MeshCorner;
    GpuMesh result{.array = MakeGlVertexArray()};
    glBindVertexArray(result.array);
    result.corners = Fill(GL_ARRAY_BUFFER, mesh.corners);
    result.indices = Fill(GL_ELEMENT_ARRAY_BUFFER, mesh.indices);
    result.size = int(mesh.indices.size());
    glVertexAttribPointer(0, 3, GL_FLOAT, false, sizeof(Corner), nullptr);
    glVertexAttribPointer(1, 4, GL_BYTE, true, sizeof(Corner), Offset(offsetof(Corner, normal)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Corner), Offset(offsetof(Corner, color)));
    glVertexAttribIPointer(3, 4, GL_UNSIGNED_BYTE, sizeof(Corner), Offset(offsetof(Corner, node)));
    for (uint32_t i = 0; i < 8; ++i)
        glEnableVertexAttribArray(i);
    glBindBuffer(GL_ARRAY_BUFFER, instances);
    for (uint32_t i : {4u, 5u, 6u, 7u})
    {
        glVertexAttribPointer(i, 4, GL_FLOAT, false, sizeof(Instance), Offset((i - 4) * sizeof(vec4)));
        glVertexAttribDivisor(i, 1);
    }
    return result;
}

auto FigureDrawer::RankOf(Figure const& figure) -> Rank
{
    if (figure.opacity != 1)
        return figure.castsShadow ? Rank::ShadedEcho : Rank::Echo;
    return figure.edge.a > 0 ? Rank::Edged : Rank::Solid;
}

/// Whether a part of it lies below the ground.
bool FigureDrawer::IsSunk(Figure const& figure, Kind const& kind)
{
    constexpr float Deepest = -0.2f;             // of feet that stand
    for (size_t i = 0; i < kind.corners.size(); ++i)
    {
        auto const place = figure.place * (*figure.nodes)[i];
        vec3 const upward(place[0].y, place[1].y, place[2].y);
        for (auto const& corner : kind.corners[i])
            if (glm::dot(upward, corner) + place[3].y < Deepest)
                return true;
    }
    return false;
}

auto FigureDrawer::KindOf(std::shared_ptr<Model const> const& model) -> Kind&
{
    auto const [known, isNew] = numbers.try_emplace(model.get(), kinds.size());
    if (!isNew)
        return *kinds[known->second];
    auto& kind = *kinds.emplace_back(std::make_unique<Kind>());
    kind.model = model;
    std::array const meshes{MakeMesh(*model, false), MakeMesh(*model, true)};
    for (size_t i = 0; i < 2; ++i)
    {
        auto const& mesh = meshes[i];
        auto& form = kind.forms[i];
        form.instances = MakeGlBuffer();
        form.body = Upload(mesh.body, form.instances);
        form.hull = Upload(mesh.hull, form.instances);
        form.shade = Upload(i == 0 ? meshes[1].hull : mesh.shade, form.instances);
        kind.size = std::max({kind.size, mesh.height * 1.6f, mesh.reach * 1.6f});    // with the shadow beside it
    }
    kind.corners.resize(model->nodes.size());
    for (auto const& corner : meshes[1].hull.corners)
        kind.corners[corner.node[0]].push_back(corner.position);
    return kind;
}

/// All matrices go into one texture, so that each kind of model is drawn by one call.
void FigureDrawer::Prepare(WorldPicture const& picture, glm::mat4 const& shadowCamera, int height, WorldQuality const& quality)
{
    auto const camera = picture.projection * picture.view;
    std::vector<Seen> seen;
    for (auto const& figure : picture.figures)
    {
        auto& kind = KindOf(figure.model);
        kind.isThing = figure.isThing;
        if (vec3 const middle = figure.place[3]; IsSeen(camera, middle, kind.size * glm::length(figure.place[0])))
            seen.push_back({RankOf(figure), glm::distance(picture.eye, middle), &figure, &kind});
    }
    std::ranges::stable_sort(seen, std::less());

    for (auto const& kind : kinds)
        for (auto& form : kind->forms)
            form.list.clear(), form.counts = {}, form.solids = form.echoes = form.shadedEchoes = 0, form.isEarly = !isSoftware;
    silhouettes.clear();
    rows.clear();
    triangles = 0;
    hasEdges = std::ranges::any_of(seen, [](Seen const& each) { return each.figure->edge.a > 0; });
    auto const pixel = 2 * std::tan(glm::radians(picture.fieldOfView) / 2) / float(height);
    for (auto const& each : seen)
    {
        auto const scale = glm::length(each.figure->place[0]);
        bool const isFar = each.distance * pixel > quality.finePixel * scale;
        bool const isShaded = each.figure->castsShadow && IsSeen(shadowCamera, each.figure->place[3], each.kind->size * scale);
        Place(each, each.kind->forms[isFar], isShaded);
    }
    for (auto const& kind : kinds)
        for (auto& form : kind->forms)
            form.counts[kind->isThing && HasSilhouettes() ? Things : form.isEarly ? Early : Late] = form.solids;
    UploadNodes();
}

void FigureDrawer::Place(Seen const& seen, Form& form, bool isShaded)
{
    auto const& figure = *seen.figure;
    bool const isEcho = seen.rank > Rank::Solid;
    auto const echo = isEcho ? std::clamp(figure.opacity, 0.01f, 0.99f) : 0;
    auto const glow = figure.glow ? *figure.glow : seen.kind->model->paint.contains("glow") ? seen.kind->model->paint.find("glow")->second : White;
    form.list.push_back({{float(rows.size() / 3) + echo, vec3(glow)}, figure.flash, figure.stains, figure.edge});
    if (figure.silhouette.a > 0)
        silhouettes.push_back({&form, form.list.size() - 1, figure.silhouette});
    if (isEcho)
    {
        ++form.echoes;
        if (isShaded)
            form.shadedEchoes = form.echoes;
    }
    else
    {
        ++form.solids;
        if (seen.distance < InkedDistance || figure.edge.a > 0)
            form.counts[Outline] = form.solids;
        if (isShaded)
            form.counts[Shadow] = form.solids;
        form.isEarly = form.isEarly || IsSunk(figure, *seen.kind);
        triangles += form.body.size / 3;
    }
    for (auto const& node : *figure.nodes)
    {
        auto const turned = glm::transpose(figure.place * node);
        rows.insert(rows.end(), {turned[0], turned[1], turned[2]});
    }
}

void FigureDrawer::UploadNodes()
{
    auto const height = std::min(int(rows.size()) / NodeTextureWidth + 1, NodeTextureHeight);
    rows.resize(size_t(height) * NodeTextureWidth);
    turn = (turn + 1) % nodes.size();
    glBindTexture(GL_TEXTURE_2D, nodes[turn]);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, NodeTextureWidth, height, GL_RGBA, GL_FLOAT, rows.data());
    for (auto const& kind : kinds)
        for (auto const& form : kind->forms)
            if (!form.list.empty())
            {
                glBindBuffer(GL_ARRAY_BUFFER, form.instances);
                glBufferData(GL_ARRAY_BUFFER, ptrdiff_t(form.list.size() * sizeof(Instance)), form.list.data(), GL_STREAM_DRAW);
            }
}

void FigureDrawer::Draw(Layer layer)
{
    int waiting = 0;
    for (auto const& kind : kinds)
        for (auto const& form : kind->forms)
        {
            if (layer == Shadow)
                DrawEchoes(form.shade, form, form.shadedEchoes);
            if (form.counts[layer] == 0)
                continue;
            auto const& mesh = layer == Shadow ? form.shade : layer == Outline ? form.hull : form.body;
            glBindVertexArray(mesh.array);
            glDrawElementsInstanced(GL_TRIANGLES, mesh.size, GL_UNSIGNED_SHORT, nullptr, form.counts[layer]);
            waiting += mesh.size / 3 * form.counts[layer];
            if (!isSoftware || waiting < FlushedTriangles)
                continue;
            // Without a graphics card, pixels are filled while the next triangles are prepared.
            glFlush();
            waiting = 0;
        }
}

void FigureDrawer::PointAtInstances(GpuMesh const& mesh, Form const& form, size_t first)
{
    glBindVertexArray(mesh.array);
    glBindBuffer(GL_ARRAY_BUFFER, form.instances);
    for (uint32_t i : {4u, 5u, 6u, 7u})
        glVertexAttribPointer(i, 4, GL_FLOAT, false, sizeof(Instance), Offset(first * sizeof(Instance) + (i - 4) * sizeof(vec4)));
}

/// They are the last of each form's instances.
void FigureDrawer::DrawEchoes(GpuMesh const& mesh, Form const& form, int count)
{
    if (count == 0)
        return;
    PointAtInstances(mesh, form, size_t(form.solids));
    glDrawElementsInstanced(GL_TRIANGLES, mesh.size, GL_UNSIGNED_SHORT, nullptr, count);
    PointAtInstances(mesh, form, 0);
}

void FigureDrawer::DrawSilhouettes(uint32_t program) const
{
    auto const wider = glGetUniformLocation(program, "wider"), color = glGetUniformLocation(program, "silhouette");
    auto const draw = [&](Silhouette const& each, float pixels, Color const& wanted) {
        glUniform1f(wider, pixels);
        glUniform4f(color, wanted.r, wanted.g, wanted.b, wanted.a);
        glDrawElementsInstanced(GL_TRIANGLES, each.form->hull.size, GL_UNSIGNED_SHORT, nullptr, 1);
    };
    for (auto const& each : silhouettes)
    {
        PointAtInstances(each.form->hull, *each.form, each.instance);
        draw(each, 1.5f, White);
        draw(each, 0, each.color);
        PointAtInstances(each.form->hull, *each.form, 0);
    }
}

void FigureDrawer::DrawEchoes()
{
    for (auto const& kind : kinds)
        for (auto const& form : kind->forms)
            DrawEchoes(form.body, form, form.echoes);
}

}
