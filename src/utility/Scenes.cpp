#include "utility/Scenes.h"

namespace Extensions {

std::string ScenePath(Scenes scene)
{
    std::string path(ToString(scene));
    if (auto folderEnd = path.find('_'); folderEnd != path.npos)
        path[folderEnd] = '/';
    return fmt::format("Assets/Scenes/{}.scene", path);
}

Scenes SceneAbove(Scenes scene)
{
    using enum Scenes;
    static std::map<Scenes, std::vector<Scenes>> const below{
        {Home, {Config, Dictionary_DictionaryTop, Event_EventTop, ExchangeShop_ExchangeShop, Expedition, FollowFollower_FollowFollower, Gacha_Gacha,
                Hunger_HungerTop, MailBox, Mission, Mypage_MyPage, Organize, Quest_QuestTop, Shop, Warehouse}},
        {Dictionary_DictionaryTop, {Dictionary_DictionaryCharacter, Dictionary_DictionaryStory, Dictionary_DictionaryZur, Dictionary_DictionaryWeapon}},
        {Event_EventTop, {Event_Event}},
        {Mypage_MyPage, {Mypage_MyPageCharacterList, Mypage_MyPagePreview}},
        {Warehouse, {Recycle}},
        {Quest_QuestTop, {Quest_StageSelect}},
        {Hunger_HungerTop, {Hunger_ZurList, Hunger_WeaponList}}};
    for (auto const& [above, scenes] : below)
        if (std::ranges::count(scenes, scene))
            return above;
    return scene;
}

}
