#include "scenes/unit/PilotPageScene.h"

#include "app/scene/argument/CharacterLimitBreakSceneArgument.h"
#include "app/scene/argument/SkillReinforcementSceneArgument.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "scenes/growth/ExperienceWindow.h"
#include "scenes/growth/GrowingUnit.h"
#include "scenes/unit/ValueGraph.h"
#include "ui/kit/Marks.h"

namespace ziz {

using data::rt::Character, data::rt::SkillPage, data::rt::SkillSlot;

CONTENT_COMPONENT(PilotPageView)

void PilotPageView::Show(Character const& pilot)
{
    auto const& master = pilot.MasterRow();
    ExternalResources::Show(person, PicturePaths::Pilot(master, PilotPicture::Stand)).Forget();
    rarity->SetSprite(Marks::Letters(master.rarity));
    attribute->SetSprite(Marks::Attribute(master.attribute));
    pilotName->SetText(master.Name());
    note->SetText(fmt::format("燃料 {}", pilot.Stamina()));
    stars->Show(pilot.ExceedLimitStage());
    ShowLevel(pilot);
    ShowGraph(*values, *area, pilot.ParamTotal());

    std::vector<SkillPage> learnt;
    for (auto const slot : {SkillSlot::PilotSkill, SkillSlot::PilotPassive, SkillSlot::SupportPassive})
        if (auto page = PageOf(pilot, slot); !page.IsEmpty())
            learnt.push_back(std::move(page));
    skills->Show(learnt);
}

void PilotPageView::ShowLevel(Character const& pilot)
{
    auto const growth = pilot.calcExp(pilot.Exp(), 0);
    bool const isHighest = pilot.Exp() >= pilot.ExpMax();
    level->SetText(fmt::format("{}", pilot.Level()));
    highestLevel->SetText(fmt::format("/{}", pilot.MasterRow().levelMax));
    missing->SetText(isHighest ? "最高レベル" : fmt::format("次のレベルまで {}", growth.nextLevelExp - pilot.Exp()));
    experience->SetFillAmount(isHighest ? 1 : growth.amount);
}

Task<> PilotPageScene::Prepare(bool)
{
    Open("unit/Pilot", Argument().characterIdList.size() > 1);
    view->levelButton->OnClick(*this, &PilotPageScene::RaiseLevel);
    view->limitButton->onClick.Subscribe(*this, [this] { OpenLimitBreak(); });
    view->skillButton->onClick.Subscribe(*this, [this] {
        SkillReinforcementSceneArgument argument;
        argument.characterId = Argument().characterId;
        SceneManager::OpenAbove(std::move(argument));
    });
    co_return;
}

void PilotPageScene::Show()
{
    if (auto const pilot = RuntimeData::Instance()->GetCharacter(Argument().characterId))
    {
        view->Show(*pilot);
        view->growth->SetActive(!IsReadOnly());
        view->limitBadge->SetText(GrowingUnit(pilot->Id(), 0).CanBreakLimit() ? "!" : "");
    }
}

void PilotPageScene::Step(int by)
{
    auto const& all = Argument().characterIdList;
    auto const shown = std::ranges::find(all, Argument().characterId, &CharactersId::characterId);
    Argument().characterId = Neighbour(all, shown, by).characterId;
    Show();
}

Task<> PilotPageScene::RaiseLevel()
{
    bool const needsLimitBreak = co_await ziz::RaiseLevel(Argument().characterId);
    if (needsLimitBreak)
        OpenLimitBreak();
}

void PilotPageScene::OpenLimitBreak()
{
    CharacterLimitBreakSceneArgument argument;
    argument.characterId = Argument().characterId;
    SceneManager::OpenAbove(std::move(argument));
}

}
