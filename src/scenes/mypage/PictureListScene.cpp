#include "scenes/mypage/PictureListScene.h"

#include "api/Api.h"
#include "api/ProfileApi.h"
#include "app/scene/Ways.h"
#include "data/local/SortBy.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/ListFilter.h"
#include "data/runtime/RuntimeData.h"
#include "scenes/hangar/ListScene.h"
#include "ui/kit/Marks.h"

namespace ziz {

using data::rt::PlayerResource;

namespace {

constexpr int inRow = 10;
constexpr int iconHelp = 12, secretaryHelp = 11;

void SortPictures(std::vector<PlayerResource>& pictures, LocalData::SortData const& sort)
{
    auto const key = [&](PlayerResource const& picture) { return sort.index == 0 ? picture.masterId : int(picture.rarity); };
    SortBy(sort, pictures, key);
}

}

Task<> PictureListScene::Prepare(bool)
{
    view = OpenList<UnitList>(Object(), "mypage/PictureList", IsForSecretary() ? secretaryHelp : iconHelp);
    view->header->SetTitle(IsForSecretary() ? "秘書を選ぶ" : "アイコンを選ぶ");
    view->header->onBack.Subscribe(*this, [this] { Close(false); });
    view->onTap.Subscribe(*this, [this](int64_t id) { Choose(int(id)).EndWith(Token()).Forget(); });
    std::string_view const settings = IsForSecretary() ? "Secretary" : "PlayerIcon";
    UnitList::Kind const kind{.filter = settings, .sort = settings, .cell = "mypage/Choice", .axis = ListAxis::Vertical, .lanes = inRow, .spacing{14, 24}};
    view->Prepare(kind, [this](ListSetting const& setting) { return List(setting); });
    Log("Pictures of pilots to choose from: {}", view->Ids().size());
    if (Argument().loadSceneCallback)
        Argument().loadSceneCallback();
    co_return;
}

std::vector<ListedUnit> PictureListScene::List(ListSetting const& setting) const
{
    auto pictures = RuntimeData::Instance()->PlayerResourceList();
    std::erase_if(pictures, [&](auto const& picture) { return !Passes(setting.filter, picture); });
    SortPictures(pictures, setting.sort);

    std::vector<ListedUnit> rows;
    for (auto const& picture : pictures)
    {
        auto const& pilot = Master::OrDefault(Master::CharacterMaster::GetById(picture.masterId, 1));
        rows.push_back({.id = picture.masterId, .name = pilot.Name(), .picture = PicturePaths::Pilot(pilot, PilotPicture::IconSlot),
                        .rarity = picture.rarity, .color = Marks::BackColor(picture.rarity)});
    }
    return rows;
}

Task<> PictureListScene::Choose(int characterId)
{
    PlayerResource const chosen(PlayerResourceKind::Character, characterId, 0);
    auto& api = Api<ProfileApi>();
    auto const sent = IsForSecretary() ? api.UserSetPlayerStaff(chosen) : api.UserSetPlayerIcon(chosen);
    auto const result = co_await sent;
    Close(bool(result));
}

void PictureListScene::Close(bool isChanged)
{
    if (Argument().unloadSceneCallback)
        Argument().unloadSceneCallback(isChanged);
    Ways::Back(Object());
}

}
