// A screen is a scene, a view and a view model. Views find their model in the objects above them.
#pragma once

#include "utility/Singleton.h"

namespace Modules::View {

/// Holds a screen's state.
class ViewModel : public LifetimeDisposable
{
};

class IViewRoot
{
public:
    virtual ViewModel* GetViewModel() const = 0;

protected:
    ~IViewRoot() = default;
};

template <std::derived_from<ViewModel> Model_>
class ViewBase : public Component
{
public:
    /// Raises an error that names the model if there is none above.
    Model_& Model() const
    {
        if (!viewModel)
            viewModel = Search();
        return *viewModel;
    }

protected:
    void SetViewModel(Model_* model) { viewModel = model; }

private:
    Model_* Search() const
    {
        auto* root = Object().template GetInParents<IViewRoot>();
        if (!root)
            LogError("IViewRoot interface not found in ancestors hierarchy.");
        return root ? dynamic_cast<Model_*>(root->GetViewModel()) : nullptr;
    }

    mutable Ref<Model_> viewModel;
};

}
