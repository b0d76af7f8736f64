#include "scenes/unit/PilotPageScene.h"

#include "app/scene/argument/CharacterLimitBreakSceneArgument.h"
#include "app/scene/argument/SkillReinforcementSceneArgument.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "master/character/CharacterGrowth.h"
#include "scenes/growth/ExperienceWindow.h"
#include "scenes/growth/GrowingUnit.h"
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
    ShowValues(pilot);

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

void PilotPageView::ShowValues(Character const& pilot)
{
    struct Value { std::string_view name; int value, most; };
    auto const own = pilot.ParamTotal();
    auto const& graph = OrDefault(Master::CharacterSettingMaster::GetRecord(1));
    std::array const shown{Value{"格闘", own.fighting, graph.graphFightMax}, Value{"射撃", own.shooting, graph.graphShootMax},
                           Value{"命中", own.hit, graph.graphHitMax}, Value{"回避", own.avoidance, graph.graphAvoidMax},
                           Value{"耐久", own.hp, graph.graphHpMax}};
    values->Show(shown, [](UnitValue& row, Value const& one) { row.Show(std::string(one.name), one.value); });
    std::vector<float> shares;
    for (auto const& one : shown)
        shares.push_back(std::clamp(float(one.value) / float(std::max(one.most, 1)), 0.0f, 1.0f));
    area->SetValues(std::move(shares));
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
