// The status page of a pilot: who he is, what he can do and what he has learnt. The player's own grow from here.
#pragma once

#include "app/scene/argument/CharacterParameterSceneArgument.h"
#include "scenes/unit/PilotAbilities.h"
#include "scenes/unit/UnitFigure.h"
#include "scenes/unit/UnitPageScene.h"
#include "ui/Carousel.h"

namespace ziz {

class PilotPageView : public UnitPageView
{
public:
    void ShowSupport(data::rt::Character const* support);

    Ref<Carousel> carousel;
    Ref<PilotAbilities> panel;
    Ref<Button> supportButton, levelButton;

private:
    Ref<Image> supportLine, supportFace;
    Ref<SceneObject> noSupport;

    FIELDS_AFTER(UnitPageView, PilotPageView, carousel, panel, supportButton, levelButton, supportLine, supportFace, noSupport)
};

/// Support pilots have the same page, above that of the pilot whom they help.
class PilotPageScene : public UnitPageScene<CharacterParameterSceneArgument, PilotPageView>
{
public:
    Task<> Prepare(bool isSceneBack) override;

private:
    void FindPilots();
    /// So many places behind the shown one; the last is followed by the first.
    ShownPilot PilotAt(int offset) const;
    bool IsInSquad() const { return Argument().groupNum >= 0 && Argument().characterType == CharacterType::Normal; }
    int HelpTopic() const override;
    void ClearNews() override;

    void Show() override;
    void ShowFigure(int offset);
    void Step(int by) override;
    Task<> RaiseLevel();
    void OpenLimitBreak() override;
    void OpenSkills() override;
    void OpenProfile() override;
    void ChooseSupport();
    void ShowSupport();

    std::vector<CharactersId> all;   ///< ids of the player's pilots; of pilots whom only the tables know, their numbers
    int place = 0;
    std::vector<int64_t> seen;       ///< new ones that were shown
};

}
