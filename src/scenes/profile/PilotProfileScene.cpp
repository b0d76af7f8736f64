#include "scenes/profile/PilotProfileScene.h"

#include "app/window/DialogManager.h"
#include "data/pictures/PicturePaths.h"
#include "scenes/unit/ValueGraph.h"
#include "ui/PictureWindow.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(PilotProfile)

using data::rt::SkillPage, data::rt::SkillSlot;

namespace {

constexpr int lastStage = 5;

/// At their first rank: that is how everybody gets them.
std::vector<SkillPage> SkillsOf(Master::CharacterRecord const& pilot)
{
    std::vector<SkillPage> pages;
    for (auto const& [slot, id] : {std::pair(SkillSlot::PilotSkill, pilot.characterSkillId), std::pair(SkillSlot::PilotPassive, pilot.passiveSkillId),
                                   std::pair(SkillSlot::SupportPassive, pilot.exPassiveSkillId)})
        if (id != 0)
            pages.push_back(PageOf(slot, id, 1, 1));
    std::erase_if(pages, &SkillPage::IsEmpty);
    return pages;
}

}

void PilotProfile::Show(Master::CharacterRecord const& pilot)
{
    speaker->Stand(pilot);
    rarity->SetSprite(Marks::Letters(pilot.rarity));
    attribute->SetSprite(Marks::Attribute(pilot.attribute));
    number->SetText(fmt::format("No.{:03}", pilot.dictionaryNumber));
    pilotName->SetText(pilot.Name());
    note->SetText(pilot.Description());
    enlargeButton->onClick.Subscribe(*this, [path = PicturePaths::Pilot(pilot, PilotPicture::Illust)] {
        DialogManager::Open<PictureWindow>(path, PictureZoom{.smallest = 0.5f, .largest = 1}).Forget();
    });

    ShowAbilities(pilot);
    life->Show(pilot);
    voiceList->Show(pilot, speaker);
    monologueList->Show(pilot);
    ways->Show({ItemContainerType::Character, pilot.characterId, 1});
    pages->Initialize(0, [this](int chosen, int) {
        std::array<SceneObject*, 5> const all{abilities.Get(), &life->Object(), &voiceList->Object(), &monologueList->Object(), &ways->Object()};
        for (size_t i = 0; i < all.size(); ++i)
            all[i]->SetActive(int(i) == chosen);
    });
}

void PilotProfile::ShowAbilities(Master::CharacterRecord const& pilot)
{
    ShowGraph(*values, *area, pilot.CalcBaseParameter(pilot.levelMax));
    skills->Show(SkillsOf(pilot));
}

Task<> PilotProfileScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    constexpr int fromCollection = 303, fromStatusPage = 302;
    Object().GetOrAdd<Canvas>();
    auto& view = LoadTemplate<PilotProfile>("profile/Pilot", Object());
    view.header->helpId = Argument().fromScene == Scenes::Hunger_CharacterParameter ? fromStatusPage : fromCollection;
    view.Show(Master::OrDefault(Master::CharacterMaster::GetById(Argument().masterCharacterId, lastStage)));
    co_return;
}

Task<> PilotProfileScene::Leave()
{
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback();
    co_return;
}

}
