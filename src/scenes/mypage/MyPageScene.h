// A player as others see him: the player himself, who can change it, or somebody else.
#pragma once

#include "api/ProfileApi.h"
#include "app/scene/SceneBase.h"
#include "app/scene/argument/MyPageCharacterListSceneArgument.h"
#include "app/scene/argument/MyPageMainSceneArgument.h"
#include "app/scene/argument/UnitPage.h"
#include "data/runtime/FollowUser.h"
#include "platform/ui/Button.h"
#include "ui/kit/ScreenHeader.h"
#include "ui/kit/UnitCard.h"

namespace ziz {

/// The unit that the player shows and lends, with what it costs others. Empty places are null.
data::rt::Unit LentUnit();

/// What the page tells of a player.
struct PlayerProfile
{
    std::string name, message;
    int level = 0;
    float levelShare = 0;  ///< of the way to the next level; 1 at the last
    int iconId = 0, secretaryId = 0;  ///< pilots
    int followCount = 0, followMax = 0, followerCount = 0, followerMax = 0;
    int pilotRate = 0, zurRate = 0;  ///< percent of what there is

    static PlayerProfile Own();
    static PlayerProfile Of(data::rt::FollowUser const& player);
};

class MyPageView : public Component
{
public:
    /// None: the player himself.
    void Show(std::shared_ptr<data::rt::FollowUser> wanted, bool isFound);

    Ref<ScreenHeader> header;

private:
    /// A text that the player writes about himself.
    struct Entry;

    void OnWake() override;
    void ShowProfile();
    void ShowUnit();
    /// Asks for a text until the server takes it or the player gives up.
    Task<> Edit(Entry entry);
    Task<> EditName();
    Task<> EditMessage();
    Task<> EditComment();

    void ChoosePicture(MyPageCharacterKind kind);
    void Preview();
    void ChoosePilot();
    void ChooseSupport();
    void ChooseZur();
    void ChooseWeapon();
    void ShowStatus(int64_t pilotId, CharacterType type);
    void ShowZurStatus();
    Task<> Follow();

    std::shared_ptr<data::rt::FollowUser> player;
    bool isFoundBySearch = false;

    Ref<Image> secretary, secretaryName, playerIcon, fill, weaponIcon;
    Ref<Text> playerName, playerLevel, playerId, playerMessage, follows, followers, pilotRate, zurRate, unitComment;
    Ref<Button> secretaryButton, iconButton, nameButton, messageButton, commentButton, followButton, previewButton;
    Ref<Button> pilotButton, zurButton, supportButton, weaponButton;
    Ref<UnitCard> pilotCard, zurCard;
    Ref<Image> supportIcon, weapon;
    Ref<Stars> supportStars;
    Ref<SceneObject> unitPanel;

    FIELDS(MyPageView, header, secretary, secretaryName, playerIcon, fill, weaponIcon, playerName, playerLevel, playerId, playerMessage, follows,
           followers, pilotRate, zurRate, unitComment, secretaryButton, iconButton, nameButton, messageButton, commentButton, followButton,
           previewButton, pilotButton, zurButton, supportButton, weaponButton, pilotCard, zurCard, supportIcon, supportStars,
           weapon, unitPanel)
};

class MyPageScene : public SceneBase<MyPageMainSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> Leave() override;

private:
    Ref<MyPageView> view;
};

}
