#include "battle/hud/SkillRegionView.h"

#include "master/skill/SkillAttack.h"
#include "platform/world/Effect.h"
#include "platform/world/PropertyBlock.h"

namespace ziz::Battle {

CONTENT_COMPONENT(SkillRegionView)

namespace {

constexpr float AppearTime = 0.2f;
Color const Night{0.03f, 0.09f, 0.11f, 0.6f}, Lamp{1, 0.71f, 0.17f, 1};

Effect& AddMark(SceneObject& parent, std::string_view name, Color const& tint)
{
    auto& mark = parent.AddChild(std::string(name)).Add<Effect>();
    mark.name = name;
    mark.tint = tint;
    mark.unscaled = true;            // the battle hardly moves meanwhile
    mark.Play();
    return mark;
}

/// One is drawn 60 degrees wide: wider regions show several side by side, narrower ones a slim one.
void AddFans(SceneObject& shape, float width)
{
    constexpr float FanWidth = 60;
    int const count = std::max(int(std::ceil(width / FanWidth)), 1);
    for (int i = 0; i < count; ++i)
    {
        auto& transform = AddMark(shape, "Aim_Fan", Lamp).Object().transform;
        float const turn = count > 1 ? (width - FanWidth) * (float(i) / float(count - 1) - 0.5f) : 0;
        transform.localRotation = glm::angleAxis(glm::radians(turn), glm::vec3(0, 1, 0));
        transform.localScale.x = std::min(std::tan(glm::radians(std::min(width, FanWidth) / 2)) / std::tan(glm::radians(FanWidth / 2)), 1.0f);
    }
}

/// The marks reach 1 far.
std::pair<std::string_view, glm::vec3> LookOf(Master::SkillRegionRecord const& shape)
{
    switch (shape.regionType)
    {
    case AttackRegionType::Rect:
    case AttackRegionType::CenterRect: return {"Aim_Rect", {shape.regionWidth, 1, shape.regionRange}};
    default: return {"Aim_Circle", glm::vec3(shape.regionRange)};
    }
}

}

/// A finger on the field has the region at its full size at once.
void SkillRegionView::Update()
{
    bool const isChoosing = battle->units->IsAnyoneSelectRegion(), isAiming = battle->input.IsAiming();
    Darken(isChoosing);
    touchandRelease->SetActive(isChoosing && !isAiming);
    finger->SetActive(!battle->tutorial.IsPlayingTutorial());   // it has one of its own
    bool const isAimed = region && followsFinger;
    word->SetText(isAimed ? "指でねらい、離すと発動" : "画面をタッチすると発動");
    if (std::string_view const gesture = isAimed ? "Aim" : "Touch"; gestures->StateName() != gesture)
        gestures->Play(gesture);
    if (isAiming && growing.IsRunning())
        growing.Complete();
}

/// Ends with the region.
void SkillRegionView::AttachSkillRegion(SceneObject& wanted, Master::SkillRegionRecord const& shape, bool follows)
{
    region = wanted;
    followsFinger = follows;
    if (shape.regionType == AttackRegionType::Touch)
        return;
    auto const [name, size] = LookOf(shape);
    auto& marks = wanted.AddChild("Shape");
    if (shape.regionType == AttackRegionType::Fan)
        AddFans(marks, shape.regionWidth);
    else
        AddMark(marks, name, Lamp);
    if (shape.regionType == AttackRegionType::CenterRect)
        marks.transform.localPosition.z = -shape.regionRange / 2;
    growing = TweenValue(marks, 0, 1, AppearTime, [&marks, size = size](float share) { marks.transform.localScale = size * share; }, {.unscaled = true});
}

void SkillRegionView::Finish()
{
    touchandRelease->SetActive(false);
    Darken(false);
}

void SkillRegionView::Darken(bool wanted)
{
    if (std::exchange(isDark, wanted) == wanted)
        return;
    if (!isDark)
    {
        PropertyBlock::Global().Clear("flash");
        if (night)
            night->Destroy();
        return;
    }
    PropertyBlock::Global().Set("flash", Night);
    auto& mark = AddMark(*battle->world, "Night", Night);
    mark.sortingOrder = -1;          // below the region and all warnings, wherever they are
    night = mark.Object();
}

}
