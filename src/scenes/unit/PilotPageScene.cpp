#include "scenes/unit/PilotPageScene.h"

#include "api/Api.h"
#include "api/UnitApi.h"
#include "app/scene/argument/CharacterDetailSceneArgument.h"
#include "app/scene/argument/CharacterLimitBreakSceneArgument.h"
#include "app/scene/argument/SkillReinforcementSceneArgument.h"
#include "app/scene/argument/SupportCharacterListSceneArgument.h"
#include "app/sound/SoundUtility.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "master/LimitStages.h"
#include "scenes/growth/ExperienceWindow.h"
#include "scenes/hangar/SquadPlaces.h"
#include "ui/kit/Marks.h"

namespace ziz {

using data::rt::Character;

CONTENT_COMPONENT(PilotPageView)

namespace {

/// As he can become: whoever looks at him may not own him.
std::shared_ptr<Character> AtHisBest(int characterId)
{
    auto const record = std::make_shared<UserCharacter>();
    record->characterId = characterId;
    record->exceedLimitStage = Master::LastLimitStage;
    record->characterSkillLv = record->passiveSkillLv = record->exPassiveSkillLv = data::rt::HighestSkillLevel;
    auto pilot = std::make_shared<Character>();
    pilot->Init(record);
    record->exp = pilot->ExpMax();
    return pilot;
}

}

void PilotPageView::ShowSupport(Character const* support)
{
    noSupport->SetActive(!support);
    supportFace->SetActive(support != nullptr);
    supportLine->SetColor(Marks::LineColor(support ? support->MasterRow().rarity : Rarity::N));
    if (support)
        ExternalResources::Show(supportFace, PicturePaths::Pilot(support->MasterRow(), PilotPicture::IconS)).Forget();
}

Task<> PilotPageScene::Prepare(bool)
{
    isReadOnly = Argument().readOnly;
    FindPilots();
    Open("unit/Pilot");
    view->carousel->isMovable = isListed;
    view->carousel->onPassed.Subscribe(*this, [this](int by) {
        place = (place + by + int(all.size())) % int(all.size());
        ShowFigure(by);
        Show();
    });
    view->levelButton->OnClick(*this, &PilotPageScene::RaiseLevel);
    view->supportButton->onClick.Subscribe(*this, [this] { ChooseSupport(); });
    view->supportButton->onLongPress.Subscribe(*this, [this] { ShowSupport(); });
    for (int const offset : {-1, 1})
        if (isListed)
            ShowFigure(offset);
    Show();
    co_return;
}

void PilotPageScene::ClearNews()
{
    if (!seen.empty())
        Api<UnitApi>().CharacterClearFlags(std::exchange(seen, {})).Forget();
}

void PilotPageScene::FindPilots()
{
    auto const& argument = Argument();
    if (argument.dataType == UnitDataType::Master)
        for (int const id : argument.characterMasterIdList)
            all.push_back({id, 0});
    else if (IsOwn())
        all = argument.characterIdList;
    int64_t const first = argument.dataType == UnitDataType::Master ? argument.characterMasterId : argument.characterId;
    auto const found = std::ranges::find(all, first, &CharactersId::characterId);
    place = found == all.end() ? 0 : int(found - all.begin());
    isListed = found != all.end() && !(IsOwn() && isReadOnly);
    if (found == all.end())
        all = {{first, std::max<int64_t>(argument.supportId, 0)}};
}

ShownPilot PilotPageScene::PilotAt(int offset) const
{
    auto const& argument = Argument();
    if (auto const& lender = argument.followUserData)
        return argument.characterType == CharacterType::Support ? ShownPilot{lender->unit.supportCharacter, nullptr}
                                                                : ShownPilot{lender->unit.character, lender->unit.supportCharacter};
    int const count = int(all.size());
    auto const& ids = all[size_t((place + offset + count) % count)];
    if (argument.dataType == UnitDataType::Master)
        return {AtHisBest(int(ids.characterId)), nullptr, false};
    auto const& runtime = *RuntimeData::Instance();
    return {runtime.GetCharacter(ids.characterId), runtime.GetCharacter(ids.supportId)};
}

int PilotPageScene::HelpTopic() const
{
    constexpr int ofTables = 101, ofFriend = 174, own = 300, support = 301;
    if (Argument().dataType == UnitDataType::Master)
        return ofTables;
    if (!IsOwn())
        return ofFriend;
    return Argument().characterType == CharacterType::Support ? support : own;
}

void PilotPageScene::Show()
{
    auto const shown = PilotAt(0);
    if (!shown.pilot)
        return;
    ShowFigure(0);
    view->panel->Show(shown);
    view->supportButton->SetActive(IsOwn() && IsInSquad() && !isReadOnly);
    view->ShowSupport(shown.support.get());
    view->limitBadge->SetText(IsOwn() && shown.pilot->canExceedLimit() ? "!" : "");
    ShowOwner();
    bool const isSupport = Argument().characterType == CharacterType::Support;
    if (IsOwn() && !isReadOnly && !isSupport && shown.pilot->UserData()->isNew && std::ranges::count(seen, shown.pilot->Id()) == 0)
        seen.push_back(shown.pilot->Id());
}

void PilotPageScene::ShowFigure(int offset)
{
    if (auto const pilot = PilotAt(offset).pilot)
        view->carousel->Card(offset).Get<UnitFigure>()->Show(*pilot);
}

void PilotPageScene::Step(int by) { view->carousel->Slide(by); }

Task<> PilotPageScene::RaiseLevel()
{
    bool const needsLimitBreak = co_await ziz::RaiseLevel(all[size_t(place)].characterId);
    if (needsLimitBreak)
        OpenLimitBreak();
}

void PilotPageScene::OpenLimitBreak()
{
    CharacterLimitBreakSceneArgument argument;
    argument.characterId = all[size_t(place)].characterId;
    SceneManager::OpenAbove(std::move(argument));
}

void PilotPageScene::OpenSkills()
{
    SkillReinforcementSceneArgument argument;
    argument.characterId = all[size_t(place)].characterId;
    SceneManager::OpenAbove(std::move(argument));
}

void PilotPageScene::OpenProfile()
{
    CharacterDetailSceneArgument argument;
    argument.fromScene = Scenes::Hunger_CharacterParameter;
    argument.masterCharacterId = PilotAt(0).pilot->CharacterId();
    SceneManager::OpenAbove(std::move(argument));
}

/// Whoever is chosen stands in the squad at once.
void PilotPageScene::ChooseSupport()
{
    auto const shown = PilotAt(0);
    SupportCharacterListSceneArgument argument;
    argument.fromScene = Scenes::Organize;
    argument.characterId = shown.pilot->Id();
    argument.supportId = shown.support ? shown.support->Id() : 0;
    argument.supportCharacterCategory = int(shown.pilot->MasterRow().attribute);
    argument.groupNum = Argument().groupNum;
    argument.onLeaveCallback = [this](bool) {
        auto& ids = all[size_t(place)];
        SquadPlaces const squads;
        for (auto const& unit : squads.Edited())
            if (unit.characterId == ids.characterId)
                ids.supportId = unit.supportId;
        ShowWhenSeen();
    };
    SceneManager::OpenAbove(std::move(argument));
}

void PilotPageScene::ShowSupport()
{
    auto const support = PilotAt(0).support;
    if (!support)
        return;
    SupportCharacterParameterSceneArgument argument;
    argument.fromScene = Scenes::Hunger_CharacterParameter;
    argument.characterType = CharacterType::Support;
    argument.characterId = support->Id();
    SoundUtility::PlaySE(SEType::Open);
    SceneManager::OpenAbove(std::move(argument));
}

}
