// The status pages of pilots and ZURs: whose unit is shown, and where the player's own grow from there.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/UnitPage.h"
#include "app/scene/SceneManager.h"
#include "data/runtime/PlayerChanges.h"
#include "platform/content/Template.h"
#include "scenes/unit/Lender.h"
#include "ui/kit/Label.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

class UnitPageView : public Component
{
public:
    Ref<ScreenHeader> header;
    Ref<Button> previousButton, nextButton;
    Ref<Button> profileButton, skillButton, limitButton;
    Ref<Label> limitBadge;
    Ref<SceneObject> growth;         ///< the lender stands in its place
    Ref<LenderPlate> lender;

    FIELDS(UnitPageView, header, previousButton, nextButton, profileButton, skillButton, limitButton, limitBadge, growth, lender)
};

template <class TArgument, class View>
class UnitPageScene : public SceneBase<TArgument>
{
public:
    void Enter(bool) override
    {
        if (std::exchange(isOutdated, false))
            Show();
    }

    Task<> Leave() override
    {
        ClearNews();
        if (this->Argument().unloadSceneCallback)
            this->Argument().unloadSceneCallback(hasChanged);
        co_return;
    }

protected:
    virtual void Show() = 0;
    virtual void Step(int by) = 0;
    virtual void OpenLimitBreak() = 0;
    virtual void OpenSkills() = 0;
    virtual void OpenProfile() = 0;
    virtual int HelpTopic() const = 0;
    /// What the player has looked at is no longer new.
    virtual void ClearNews() {}

    /// Not a friend's, nor one that only the tables know.
    bool IsOwn() const { return this->Argument().dataType == UnitDataType::Normal && !this->Argument().followUserData; }

    void Open(std::string_view layout)
    {
        view = LoadTemplate<View>(layout, this->Object());
        view->header->helpId = HelpTopic();
        if (this->Argument().displayType != UnitDisplayType::Normal)
            view->header->SetTitle(this->Argument().displayType == UnitDisplayType::Pickup ? "召集の対象" : "交換の対象");
        view->previousButton->onClick.Subscribe(*this, [this] { Step(-1); });
        view->nextButton->onClick.Subscribe(*this, [this] { Step(1); });
        view->previousButton->SetActive(isListed);
        view->nextButton->SetActive(isListed);
        view->profileButton->onClick.Subscribe(*this, [this] { OpenProfile(); });
        view->skillButton->onClick.Subscribe(*this, [this] { OpenSkills(); });
        view->limitButton->onClick.Subscribe(*this, [this] { OpenLimitBreak(); });
        PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) {
            if (changed.Has(PlayerPart::Characters) || changed.Has(PlayerPart::Zurs) || changed.Has(PlayerPart::Items))
            {
                hasChanged = true;
                ShowWhenSeen();
            }
        });
        if (this->Argument().loadSceneCallback)
            this->Argument().loadSceneCallback();
    }

    /// What changes behind another screen is shown once the player is back.
    void ShowWhenSeen()
    {
        isOutdated = !view->IsActiveAndEnabled();
        if (!isOutdated)
            Show();
    }

    /// Below what the unit can do.
    void ShowOwner()
    {
        auto const& lender = this->Argument().followUserData;
        view->growth->SetActive(IsOwn() && !isReadOnly);
        view->lender->SetActive(lender != nullptr);
        if (lender)
            view->lender->Show(lender);
    }

    Ref<View> view;
    bool isReadOnly = false;         ///< his own, but not to be changed here
    bool isListed = false;           ///< the player can go on to the next of a list, even if that is the same

private:
    bool hasChanged = false;         ///< while the player was here
    bool isOutdated = false;
};

}
