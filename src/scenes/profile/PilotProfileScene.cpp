#include "scenes/profile/PilotProfileScene.h"

#include "app/window/DialogManager.h"
#include "data/pictures/PicturePaths.h"
#include "master/LimitStages.h"
#include "platform/content/Template.h"
#include "scenes/profile/FirstSkills.h"
#include "scenes/unit/ValueGraph.h"
#include "ui/PictureWindow.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(PilotProfile)

void PilotProfile::OnWake()
{
    chartStartButton->onClick.Subscribe(*this, [this] { area->GrowAgain(); });
    enlargeButton->onClick.Subscribe(*this, [this] {
        voiceList->FallSilent();
        monologueList->FallSilent();
        DialogManager::Open<PictureWindow>(illustration, PictureZoom{.smallest = 0.5f, .largest = 1, .height = 1888, .lowered = 259}).Forget();
    });
}

void PilotProfile::Show(Master::CharacterRecord const& pilot, bool showsBest)
{
    touch.emplace();
    speaker->Stand(pilot);
    rarity->SetSprite(Marks::Letters(pilot.rarity));
    attribute->Show(pilot.attribute, pilot.attributeCoef);
    fuel->SetText(fmt::to_string(pilot.stamina()));
    number->SetText(fmt::format("No.{}　{}", pilot.dictionaryNumber, Marks::AlbumNumber(pilot.albumId, pilot.albumType)));
    pilotName->SetText(pilot.Name());
    birthday->SetText(pilot.Birthday().empty() ? "" : "誕生日：" + BirthdayOf(pilot));
    illustration = PicturePaths::Pilot(pilot, PilotPicture::Illust);

    ShowAbilities(pilot);
    best->SetActive(showsBest);
    life->Show(pilot);
    voiceList->Show(pilot, speaker);
    monologueList->Show(pilot);
    ways->Show({ItemContainerType::Character, pilot.characterId, 1});
    actor->SetText("CV " + pilot.ActorName());
    bool const isHeard = std::ranges::any_of(pilot.VoiceList(), [](auto const* line) { return line->voiceId > 0; });
    voiceTab->Object().GetInChildren<Text>(true)->SetText(isHeard ? "ボイス" : "セリフ");
    pages->Initialize(0, [this, hasActor = !pilot.ActorName().empty()](int chosen, int) {
        std::array<SceneObject*, 5> const all{&life->Object(), &voiceList->Object(), &monologueList->Object(), abilities.Get(), &ways->Object()};
        for (size_t i = 0; i < all.size(); ++i)
            all[i]->SetActive(int(i) == chosen);
        if (monologueList->Object().IsActiveSelf())
            monologueList->Begin();
        actor->SetActive(hasActor && (voiceList->Object().IsActiveSelf() || monologueList->Object().IsActiveSelf()));
    });
}

void PilotProfile::ShowAbilities(Master::CharacterRecord const& pilot)
{
    ShowGraph(*values, *area, pilot.CalcBaseParameter(pilot.levelMax));
    using enum data::rt::SkillSlot;
    auto const first = FirstSkills({{PilotSkill, pilot.characterSkillId}, {PilotPassive, pilot.passiveSkillId}, {SupportPassive, pilot.exPassiveSkillId}});
    skills->Show(first);
}

Task<> PilotProfileScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    constexpr int fromCollection = 303, fromElsewhere = 302;
    bool const isFromCollection = Argument().fromScene == Scenes::Dictionary_DictionaryCharacter;
    auto& view = LoadTemplate<PilotProfile>("profile/Pilot", Object());
    view.header->helpId = isFromCollection ? fromCollection : fromElsewhere;
    view.Show(Master::OrDefault(Master::CharacterMaster::GetById(Argument().masterCharacterId, Master::LastLimitStage)), isFromCollection);
    co_return;
}

Task<> PilotProfileScene::Leave()
{
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback();
    co_return;
}

}
