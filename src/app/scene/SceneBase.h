// The base of every screen's scene: `class HelpScene : public SceneBase<HelpSceneArgument, HelpViewModel>`.
#pragma once

#include "framework/scene/SceneBase.h"
#include "framework/scene/View.h"

namespace ziz {

using Modules::View::ViewBase;
using Modules::View::ViewModel;

struct SceneArgument;

/// For a scene that is opened with what belongs to another one.
void LogWrongArgument(Modules::Scene::ISceneArgument const& given, std::string_view wanted);

template <std::derived_from<SceneArgument> TArgument, class TViewModel = void>
class SceneBase;

template <std::derived_from<SceneArgument> TArgument>
class SceneBase<TArgument, void> : public Modules::Scene::SceneBase
{
public:
    /// Arrives after `Initialize`.
    TArgument& Argument() const
    {
        if (!argument)
            throw std::logic_error(fmt::format("{} is missing", NameOfType<TArgument>()));
        return *argument;
    }

    Modules::Scene::Argument CreateArgument() const override { return std::make_shared<TArgument>(); }
    Modules::Scene::Argument GetArgument() const override { return argument; }

    void SetArgument(Modules::Scene::Argument given) override
    {
        if (auto typed = std::dynamic_pointer_cast<TArgument>(given))
            argument = std::move(typed);
        else if (given)
            LogWrongArgument(*given, NameOfType<TArgument>());
    }

private:
    std::shared_ptr<TArgument> argument;
};

template <std::derived_from<SceneArgument> TArgument, class TViewModel>
class SceneBase : public SceneBase<TArgument>, public Modules::View::IViewRoot
{
public:
    TViewModel& Model() const { return *viewModel; }
    ViewModel* GetViewModel() const override { return viewModel.Get(); }

private:
    Own<TViewModel> viewModel = Make<TViewModel>();
};

}
