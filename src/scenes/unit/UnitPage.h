// What the status pages of pilots and ZURs have in common: one of a list is shown, and its neighbours are a touch away.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/UnitPage.h"
#include "data/runtime/PlayerChanges.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"
#include "scenes/unit/SkillRow.h"
#include "ui/kit/RowList.h"
#include "ui/kit/ScreenHeader.h"
#include "ui/kit/Stars.h"

namespace ziz {

/// One of a unit's values.
class UnitValue : public Component
{
public:
    void Show(std::string name, int value);

private:
    Ref<Text> label, number;

    FIELDS(UnitValue, label, number)
};

/// All six of a pilot.
void ShowValues(RowList<UnitValue>& rows, CharacterParameter const& pilot);

/// From the last of a list the first one follows.
template <class Id>
Id const& Neighbour(std::vector<Id> const& all, typename std::vector<Id>::const_iterator shown, int by)
{
    auto const index = shown == all.end() ? 0 : size_t(shown - all.begin()) + all.size() + size_t(by);
    return all[index % all.size()];
}

template <class TArgument, class View>
class UnitPageScene : public SceneBase<TArgument>
{
public:
    Task<> Leave() override
    {
        if (this->Argument().unloadSceneCallback)
            this->Argument().unloadSceneCallback(hasChanged);
        co_return;
    }

protected:
    virtual void Show() = 0;
    virtual void Step(int by) = 0;

    /// A unit of another player, or one from the encyclopedia.
    bool IsReadOnly() const
    {
        auto const& argument = this->Argument();
        bool isLocked = false;
        if constexpr (requires { argument.readOnly; })
            isLocked = argument.readOnly;
        return isLocked || argument.followUserData || argument.dataType != UnitDataType::Normal;
    }

    void Open(std::string_view layout, bool hasOthers)
    {
        this->Object().template GetOrAdd<Canvas>();
        view = LoadTemplate<View>(layout, this->Object());
        view->previousButton->onClick.Subscribe(*this, [this] { Step(-1); });
        view->nextButton->onClick.Subscribe(*this, [this] { Step(1); });
        view->previousButton->SetActive(hasOthers);
        view->nextButton->SetActive(hasOthers);
        PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) {
            if (changed.Has(PlayerPart::Characters) || changed.Has(PlayerPart::Zurs) || changed.Has(PlayerPart::Items))
            {
                hasChanged = true;
                Show();
            }
        });
        Show();
        if (this->Argument().loadSceneCallback)
            this->Argument().loadSceneCallback();
    }

    Ref<View> view;

private:
    bool hasChanged = false;  ///< while the player was here
};

}
