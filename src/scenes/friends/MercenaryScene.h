// The units that other players lend, to borrow one for a sortie.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/FollowFollowerSortieSceneArgument.h"
#include "data/runtime/FollowUser.h"
#include "platform/ui/Button.h"
#include "ui/kit/RowList.h"
#include "ui/kit/ScreenHeader.h"
#include "ui/kit/UnitCard.h"

namespace ziz {

class LentUnit : public Component
{
public:
    void Show(data::rt::FollowUser const& user, bool isBarred);

    Ref<Button> button;

private:
    Ref<Text> playerName, playerLevel, message, charaName, charaLevel, totalEnergy;
    Ref<Image> charaImage, zurImage, rarity, supportImage, weaponImage;
    Ref<SceneObject> mutualMark, restriction;

    FIELDS(LentUnit, button, playerName, playerLevel, message, charaName, charaLevel, totalEnergy, charaImage, zurImage, rarity, supportImage,
           weaponImage, mutualMark, restriction)
};

class MercenaryView : public Component
{
public:
    void Show();

    Event<std::shared_ptr<data::rt::FollowUser>> onChosen;

    Ref<ScreenHeader> header;

private:
    Ref<RowList<LentUnit>> users;
    Ref<Text> energyRate;
    Ref<SceneObject> nobody;

    FIELDS(MercenaryView, header, users, energyRate, nobody)
};

class MercenaryScene : public SceneBase<FollowFollowerSortieSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> Leave() override;

private:
    void Choose(std::shared_ptr<data::rt::FollowUser> user);
};

}
