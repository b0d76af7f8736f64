// Draws a layout of content/ into a picture, or everything in one of its folders: `layout kit kit.png`.
// `layout --check` reads them all and fails if the log has anything to say about them.
#include "platform/Program.h"
#include "platform/SceneObject.h"
#include "platform/content/ContentFile.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "scenes/Scenes.h"    // layouts name classes of all layers up to here

#include <set>

using namespace platform;

namespace {

constexpr glm::ivec2 screen{2436, 1125};

/// Texts that shrink need a second look at their places.
void Settle(Program& program)
{
    for (int i = 0; i < 3; ++i)
        program.RunFrame(0.02, {});
}

/// The layouts of a folder beside each other, each with its name. Large ones are drawn smaller.
class Sheet
{
public:
    explicit Sheet(std::string const& folder) : folder(folder)
    {
        for (auto const& file : std::filesystem::directory_iterator(ContentPath(folder)))
            if (file.path().extension() == ".tree")
                names.insert(file.path().stem());
    }

    glm::ivec2 Size() const { return {screen.x, rowHeight * int((names.size() + columns - 1) / columns)}; }

    void Draw(Program& program, SceneObject& canvas)
    {
        auto& wall = canvas.AddChild("wall").Add<Image>();
        wall.rect.FillParent();
        wall.SetColor(ParseColor("#12303a").value());

        std::vector<SceneObject*> shown;
        for (auto const& name : names)
            shown.push_back(&Add(canvas, name, int(shown.size())));
        Settle(program);
        for (auto* object : shown)
            Fit(*object);
        Settle(program);
    }

private:
    static constexpr int columns = 6, rowHeight = 280;
    static constexpr glm::vec2 room{370, 200};

    SceneObject& Add(SceneObject& canvas, std::string const& name, int index) const
    {
        auto& cell = canvas.AddChild(name).Add<RectTransform>();
        cell.SetAnchors({0, 1});
        cell.SetPivot({0.5f, 1});
        cell.SetSize({room.x + 24, rowHeight});
        cell.SetAnchoredPosition({(float(index % columns) + 0.5f) * float(screen.x) / columns, -float(index / columns * rowHeight)});

        auto& label = cell.Object().AddChild("label").Add<Text>();
        label.rect.SetFromEdge(1, float(rowHeight) - 44, 40);
        label.rect.SetWidth(room.x);
        label.SetStyle({.size = 28, .align = TextAlign::Center});
        label.SetText(name);

        auto& stage = cell.Object().AddChild("stage").Add<RectTransform>();
        stage.SetAnchoredPosition({0, 20});
        stage.SetSize(screen);
        auto& object = LoadTemplate(fmt::format("{}/{}", folder, name), stage.Object());
        FillIn(object);
        return object;
    }

    /// What a screen would say and show in it.
    static void FillIn(SceneObject const& object)
    {
        for (auto* text : object.GetAllInChildren<Text>(true))
            if (text->GetText().empty())
                text->SetText("12");
        for (auto* image : object.GetAllInChildren<Image>(true))
            if (!image->GetSprite() && image->Object().name == "icon")
                image->SetSprite(Sprite::Load(ContentPath("icons/sortie.png")));
    }

    /// What fills its parent shows the whole screen; the rest stands in the middle of its cell.
    static void Fit(SceneObject& object)
    {
        auto& rect = *object.transform.rect;
        auto& stage = *rect.Parent();
        bool const isFilling = rect.Width() > float(screen.x) / 2;
        auto const size = isFilling ? glm::vec2(screen) : glm::max(rect.Size(), glm::vec2(1));
        auto const scale = std::min({1.0f, room.x / size.x, room.y / size.y});
        stage.Object().transform.localScale = {scale, scale, 1};
        if (isFilling)
            stage.Object().Add<Mask>();
        else
            rect.SetAnchors({0.5f, 0.5f}), rect.SetAnchoredPosition((rect.Pivot() - 0.5f) * size);
    }

    std::string folder;
    std::set<std::string> names;
};

/// A path that is wrong, a picture that is missing, a name that nobody knows. Models of the 3D world have a form of their own.
int CheckAll()
{
    int complaints = 0;
    AddLogListener([&](LogType type, std::string_view) { complaints += type != LogType::Log; });
    Program program({.size = screen, .offscreen = true});
    for (auto const& file : std::filesystem::recursive_directory_iterator(ContentPath("")))
    {
        auto const path = file.path().lexically_relative(ContentPath("")).replace_extension().string();
        if (file.path().extension() != ".tree" || path.starts_with("world/"))
            continue;
        fmt::print("{}\n", path);  // who breaks off is known by it
        std::fflush(stdout);
        auto& canvas = SceneTree::Persistent().Add("Canvas");
        canvas.Add<Canvas>();
        LoadTemplate(path, canvas);
        Settle(program);
        canvas.DestroyNow();
    }
    SceneTree::EndPersistent();
    return complaints > 0;
}

}

int main(int count, char** arguments)
{
    if (count == 2 && arguments[1] == std::string_view("--check"))
        return CheckAll();
    if (count != 3 && count != 5)
        return fmt::print(stderr, "Use: layout PATH FILE.png [WIDTH HEIGHT], in the folder that holds content/\n"), 2;

    std::string const path = arguments[1];
    auto sheet = is_directory(ContentPath(path)) ? std::optional<Sheet>(path) : std::nullopt;
    auto const size = count == 5 ? glm::ivec2(std::atoi(arguments[3]), std::atoi(arguments[4])) : sheet ? sheet->Size() : screen;

    Program program({.size = size, .offscreen = true});
    auto& canvas = SceneTree::Persistent().Add("Canvas");
    canvas.Add<Canvas>();
    if (sheet)
        sheet->Draw(program, canvas);
    else
        LoadTemplate(path, canvas), Settle(program);
    SavePng(arguments[2], program.Screenshot());
    SceneTree::EndPersistent();
}
