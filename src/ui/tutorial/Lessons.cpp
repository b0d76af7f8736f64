#include "ui/tutorial/Lessons.h"

#include "api/Tutorial.h"
#include "app/scene/PlayStory.h"
#include "app/scene/SceneManager.h"
#include "app/window/DialogManager.h"
#include "data/system/SystemModel.h"
#include "data/system/TutorialManager.h"
#include "platform/Clock.h"

namespace ziz {

namespace {

constexpr double patience = 6;

/// The last one opened that is seen.
Modules::Scene::SceneInstance const& FrontScreen()
{
    auto const& scenes = SceneManager::Instance();
    auto const* front = scenes.Current();
    for (auto const& above : scenes.AppendSceneInstances())
        if (above->IsEnable())
            front = above.Get();
    return *front;
}

}

void Lessons::OnCreate()
{
    SystemModel::Instance().onReturnToTitle.Subscribe(*this, [this] {
        told.clear();
        done.clear();
    });
    Lead().Forget();
}

/// What comes next follows from where he stands. So nothing is lost when the program ends or something else comes in between.
Task<> Lessons::Lead()
{
    while (true)
    {
        co_await Until([this] { return !LessonsAt(Now()).empty(); });
        if (!spotlight)
            spotlight = Spotlight::Open();
        auto const moment = Now();
        auto const aim = co_await Find(moment);
        if (!aim.lesson)
            continue;
        if (!aim.lesson->story.empty() && told.insert(aim.lesson->story).second)
            co_await TellLesson(aim.lesson->story);
        else if (aim.control)
            co_await Light(moment, aim);
        else
            co_await End(*aim.lesson);
    }
}

Lessons::Moment Lessons::Now()
{
    int const step = TutorialManager::Instance().Step();
    if (step < TutorialStep::HomeToGacha || step >= TutorialStep::End || SceneManager::Instance().IsTransition())
        return {step, ""};
    auto const* window = DialogManager::Instance().GetFrontWindow();
    return {step, std::string(window ? window->GetType().name : ToString(FrontScreen().Identifier()))};
}

std::vector<Lesson const*> Lessons::LessonsAt(Moment const& moment) const
{
    std::vector<Lesson const*> found;
    if (!moment.place.empty())
        for (auto const& lesson : Lesson::All())
            if (lesson.place == moment.place && std::ranges::count(lesson.steps, moment.step) > 0 && !done.contains({moment.step, &lesson}))
                found.push_back(&lesson);
    return found;
}

Lessons::Aim Lessons::Choose(Moment const& moment) const
{
    std::vector<SceneObject const*> tops;
    if (auto const* window = DialogManager::Instance().GetFrontWindow())
        tops.push_back(&window->Object());
    else
        for (auto const& root : FrontScreen().Tree()->Roots())
            tops.push_back(root.Get());

    for (auto const* lesson : LessonsAt(moment))
    {
        if (lesson->light.empty())
            return {lesson, nullptr, {}};
        for (auto const* top : tops)
            if (auto* control = spotlight->Find(*top, lesson->light))
                return {lesson, control, control->WorldRect()};
    }
    return {};
}

Task<Lessons::Aim> Lessons::Find(Moment moment)
{
    constexpr double calm = 0.2;
    double const began = GetClock().unscaledTime;
    auto hold = std::make_optional<Modules::BlockInput>();
    double stillSince = began;
    Aim aim;
    while (Now() == moment)
    {
        double const now = GetClock().unscaledTime;
        auto const seen = Choose(moment);
        if (seen != aim)
            stillSince = now;
        aim = seen;
        if (aim.lesson && now - stillSince >= calm)
            co_return aim;
        if (hold && now - began > patience)
        {
            LogWarning("Nothing of the tutorial's step {} can be lit on {}: the player is free.", moment.step, moment.place);
            hold.reset();
        }
        co_await NextFrame();
    }
    co_return Aim();
}

Task<> Lessons::Light(Moment moment, Aim aim)
{
    bool isTouched = false;
    auto const touch = spotlight->onTouched.Subscribe([&] { isTouched = true; });
    spotlight->Light(*aim.control, aim.lesson->words, aim.lesson->then == LessonEnd::Look);
    co_await Until([&] { return isTouched || Now() != moment || !spotlight->IsLit(); });
    spotlight->Release();
    if (!isTouched)
        co_return;
    co_await End(*aim.lesson);

    // A squad walks before it meets its enemy: meanwhile, nothing leads him elsewhere.
    Modules::BlockInput const hold;
    double const end = GetClock().unscaledTime + patience;
    co_await Until([&] { return Now() != moment || !LessonsAt(moment).empty() || GetClock().unscaledTime > end; });
}

/// He goes on, even if the server doesn't want to know.
static Task<> Report()
{
    auto& tutorial = TutorialManager::Instance();
    int const step = tutorial.Step();
    if (step == TutorialStep::QuestTopStory)
        co_await Tutorial::Next();
    else
        co_await Tutorial::UserUpdate();
    if (tutorial.Step() == step)
        tutorial.Update(step == TutorialStep::BattleEnd ? TutorialStep::End : step + 1);
}

Task<> Lessons::End(Lesson const& lesson)
{
    auto& tutorial = TutorialManager::Instance();
    switch (lesson.then)
    {
    case LessonEnd::Leads:
        break;
    case LessonEnd::Once:
        done.emplace(tutorial.Step(), &lesson);
        break;
    case LessonEnd::Next:
    case LessonEnd::Look:
        tutorial.LocalNext();
        break;
    case LessonEnd::Report:
        co_await Report();
        break;
    }
}

}
