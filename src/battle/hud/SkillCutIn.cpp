#include "battle/hud/SkillCutIn.h"

#include "battle/hud/PilotPictures.h"
#include "data/local/UserConfigData.h"
#include "framework/assets/ExternalResources.h"
#include "framework/store/LocalDataModel.h"

namespace ziz::Battle {

CONTENT_COMPONENT(SkillCutIn)

void SkillCutIn::OnShow()
{
    cutIn->SetActive(false);
    for (auto const* unit : Pilots(battle->setup))
        if (auto const* pilot = PilotOf(*unit))
            Load(unit->unitNumber, PicturePaths::Pilot(*pilot, PilotPicture::Cutscene)).Forget();
}

Task<> SkillCutIn::Load(int unit, std::string path)
{
    pictures[unit] = co_await ExternalResources::LoadAsset<Sprite>(std::move(path));
}

void SkillCutIn::SetAsset(UnitStats const& unit)
{
    for (auto const& picture : {CharacterShadow, CharacterRoot})
    {
        picture->SetSprite(pictures[unit.unitNumber]);
        picture->SetEnabled(picture->GetSprite() != nullptr);
    }
    CharacterName->SetText(PilotName(unit));
    skillName->SetText(SkillName(unit));
}

bool SkillCutIn::PlayCharacterSkillCutIn(int unit, std::function<void()> finished)
{
    isActive = true;
    if (auto const* user = battle->units->Find(unit))
        SetAsset(user->Stats());
    Hear("cut_in");
    Play(std::move(finished)).EndWith(Token()).Forget();
    return true;
}

Task<> SkillCutIn::Announce()
{
    bool const isQuick = LocalDataModel::Get<LocalData::UserConfigData>()->enableBattleQuickPlay;
    CutinAnim->speed = isQuick ? battle->tuning.quickTimeScale : 1;
    co_await CutinAnim->PlayToEnd("SkillCutIn");
    CutinAnim->speed = 1;
    if (CutinAnim->StateName() == "SkillCutIn")
        CutinAnim->Play("SkillCutInStay");
    co_await RealSeconds(battle->tuning.cutInWaitTimeMilliSecond * 0.001);
}

Task<> SkillCutIn::Play(std::function<void()> finished)
{
    int const play = ++plays;
    cutIn->SetActive(true);
    co_await Announce();
    isActive = false;
    finished();

    if (CutinAnim->StateName() == "SkillCutInStay")
        co_await CutinAnim->PlayToEnd("SkillCutInEnd");
    if (play == plays)
        cutIn->SetActive(false);
}

void SkillCutIn::CancelSkillCutIn()
{
    if (!isActive)
        return;
    CutinAnim->Play("Hidden");
    cutIn->SetActive(false);
}

}
