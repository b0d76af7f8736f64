#include "scenes/recycle/RecycleScene.h"

#include "api/Api.h"
#include "api/UnitApi.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/runtime/Dictionary.h"
#include "data/runtime/RuntimeData.h"
#include "master/mecha/Zur.h"
#include "platform/content/Template.h"
#include "scenes/hangar/ListScene.h"
#include "scenes/recycle/RecycleWindow.h"
#include "ui/ListWindows.h"
#include "ui/details/WeaponWindow.h"

namespace ziz {

using data::rt::Weapon;

namespace {

constexpr int partsHelp = 160, weaponHelp = 161;
constexpr UnitList::Kind weapons{.filter = "RecycleDetail", .sort = "WeaponList", .cell = "hangar/WeaponCell", .axis = ListAxis::Vertical,
                                 .lanes = 3, .spacing = {14, 16}};

/// That any weapon of the encyclopedia can have.
int HighestWeaponLevel()
{
    int highest = 1;
    for (auto const& weapon : data::rt::Dictionary(data::rt::Catalogue::Weapons).elements)
        highest = std::max(highest, Master::OrDefault(Master::WeaponMaster::GetById(weapon.masterId)).levelMax);
    return highest;
}

/// Fragments of ZURs, those of common pilots, and keys; none that stand in for others.
bool IsPart(data::rt::Item const& item)
{
    auto const& master = item.MasterRow();
    bool const isOfPilot = master.itemKind == ItemKind::CharacterExceedLimit && master.rarity == Rarity::N && master.param_1 != 0;
    return isOfPilot || master.itemKind == ItemKind::Fragment || master.itemKind == ItemKind::VuverorKey;
}

/// The first fragment of a ZUR stands for all that is given, else a key or a pilot's fragment.
int SignOf(std::vector<data::rt::ItemContainer> const& parts)
{
    for (auto const kind : {ItemKind::Fragment, ItemKind::VuverorKey, ItemKind::CharacterExceedLimit})
        for (auto const& part : parts)
            if (part.Item()->itemKind == kind)
                return part.itemId;
    return 0;
}

}

void RecycleView::Open(RecycleType first)
{
    PrepareLocks();
    for (auto const& checks : {rarities, generations, {lockedToggle}})
        for (auto const& check : checks)
            check->onValueChanged.Subscribe(*this, [this](bool) { ShowAll(); });
    parts->onChange.Subscribe(*this, [this] { ShowGain(); });
    allButton->OnClick(*this, &RecycleView::MarkAll);
    clearButton->onClick.Subscribe(*this, [this] { Clear(); });
    recycleButton->OnClick(*this, &RecycleView::Recycle);
    onTap.Subscribe(*this, [this](int64_t id) { Turn(id).EndWith(Token()).Forget(); });
    onHold.Subscribe(*this, [](int64_t id) {
        if (auto const weapon = RuntimeData::Instance()->GetWeapon(id))
            DialogManager::Open<WeaponWindow>(std::vector{weapon}, id).Forget();
    });
    int const highest = HighestWeaponLevel();
    highestLevel->Initialize(1, highest, highest, {});
    Prepare(weapons, [this](ListSetting const& setting) { return Weapons(setting); });
    highestLevel->Initialize(1, highest, highest, [this] {
        levelText->SetText(fmt::format("Lv {} まで", highestLevel->SliderValue()));
        ShowFromStart();
    });
    kinds->Initialize(int(first), [this](int chosen, int) { ShowTab(RecycleType(chosen)); });
}

void RecycleView::ShowTab(RecycleType type)
{
    bool const isWeapon = type == RecycleType::Weapon;
    header->helpId = isWeapon ? weaponHelp : partsHelp;
    EndLocking();
    weaponPage->SetActive(isWeapon);
    levelFilter->SetActive(isWeapon);
    lockedToggle->SetActive(isWeapon);
    parts->SetActive(!isWeapon);
    for (auto const& generation : generations)
        generation->SetActive(!isWeapon);
    for (size_t place = 0; place < rarities.size(); ++place)
    {
        bool const wasOn = rarities[place]->IsOn();
        rarities[place]->SetIsOnWithoutNotify(otherRarities.at(place));
        otherRarities[place] = wasOn;
    }
    Clear();
}

bool RecycleView::IsShown(data::rt::Item const& part) const
{
    auto const& master = part.MasterRow();
    auto const* zur = master.itemKind == ItemKind::Fragment ? Master::ZurMaster::GetById(master.param_1, 1) : nullptr;
    if (!zur)
        return IsShown(master.rarity);
    auto const generation = size_t(zur->generation) - 1;
    return IsShown(master.rarity) && generation < generations.size() && generations[generation]->IsOn();
}

/// Those that can be recycled at once come first, the rarest of each before the others.
std::vector<ListedUnit> RecycleView::Weapons(ListSetting const& setting) const
{
    LocalData::SortData const unsorted{.index = -1};
    auto rows = ListedWeapons({setting.filter, unsorted}, {}, [this](Weapon const& weapon) {
        bool const isLockShown = lockedToggle->IsOn() || !weapon.UserData()->isLocked;
        return !weapon.cannotRecycle() && isLockShown && weapon.Level() <= highestLevel->SliderValue() && IsShown(weapon.MasterRow().rarity);
    });
    std::ranges::stable_sort(rows, {}, [](auto const& row) { return std::pair(row.isLocked, -int(row.rarity)); });
    for (auto& row : rows)
        row.isMarked = marked.Has(row.id);
    return rows;
}

void RecycleView::ShowAll()
{
    ShowFromStart();
    parts->Offer([](data::rt::Item const& item) { return IsPart(item) ? item.RecyclePoint() : 0; },
                 [this](data::rt::Item const& item) { return IsShown(item); });
}

void RecycleView::ShowGain()
{
    int const worth = IsOnWeapons() ? marked.Worth() : parts->Worth();
    gain->SetText("+" + fmt::to_string(worth));
    recycleButton->Object().Get<Image>()->SetColor(*ParseColor(worth > 0 ? "white" : "mist"));
}

/// Of the kinds that he chooses, which are all that is listed then. What ZURs carry is taken off if he wants that.
Task<> RecycleView::MarkAll()
{
    auto const wanted = LocalData::UserFilterData::Get("RecycleBulk");
    auto const choice = co_await DialogManager::Open<FilterWindow>(wanted);
    if (choice != WindowResult::Ok)
        co_return;
    listBar->Filter().criteria = wanted->criteria;
    ShowFromStart();

    auto offered = RuntimeData::Instance()->weapons;  // in the order of the player's records
    std::erase_if(offered, [this](auto const& weapon) { return std::ranges::count(Ids(), weapon->Id()) == 0; });
    bool takesCarried = false;
    if (std::ranges::any_of(offered, [](auto const& weapon) { return MayBeTakenOff(*weapon); }))
    {
        std::string question = "機体に装備されている兵装が含まれています。\n\n選択すると機体から外されます。\n選択しますか？";
        auto const answer = co_await DialogManager::Open<AttentionMessageType2Window>(std::move(question));
        takesCarried = answer == WindowResult::Ok;
    }

    marked.Clear();
    std::vector<int64_t> carried;
    for (auto const& weapon : offered)
        if (IsFree(*weapon))
            marked.Add(weapon->Id());
        else if (takesCarried && MayBeTakenOff(*weapon) && marked.Add(weapon->Id()))
            carried.push_back(weapon->Id());
    if (!carried.empty())
    {
        auto const taken = co_await Api<UnitApi>().TakeOffWeapons(carried);
        if (!taken)
            std::ranges::for_each(carried, [this](int64_t id) { marked.Remove(id); });
    }
    Refresh();
    ShowGain();
}

void RecycleView::Clear()
{
    marked.Clear();
    ShowAll();
    parts->Clear();
}

Task<> RecycleView::Turn(int64_t id)
{
    if (IsLocking())
    {
        marked.Remove(id);
        co_await TurnWeaponLock(id);
    }
    else if (marked.Has(id))
        marked.Remove(id);
    else
    {
        bool const isFree = co_await MakeFree(id);
        if (isFree)
            marked.Add(id);
    }
    Refresh();
    ShowGain();
}

Task<> RecycleView::Recycle()
{
    bool const isWeapon = IsOnWeapons();
    auto const given = parts->Chosen();
    if (isWeapon ? marked.Ids().empty() : given.empty())
        co_return;
    data::rt::ItemContainer const points(ItemContainerType::RecyclePoint, 0, isWeapon ? marked.Worth() : parts->Worth());
    std::string question = isWeapon ? "兵装をリサイクルしますか？" : "素材をリサイクルしますか？";
    int const sign = isWeapon ? 0 : SignOf(given);
    auto const answer = co_await DialogManager::Open<RecycleWindow>(std::move(question), points, sign);
    if (answer != WindowResult::Ok)
        co_return;

    Reply<RECYCLE_RES> reply;
    if (isWeapon)
        reply = co_await Api<UnitApi>().RecycleWeapon(marked.Ids());
    else
    {
        std::vector<SRecycleParts> sent;
        for (auto const& part : given)
            sent.push_back({part.itemId, part.amount});
        reply = co_await Api<UnitApi>().RecycleParts(std::move(sent));
    }
    if (!reply)
        co_return;
    hasRecycled = true;
    Clear();
}

Task<> RecycleScene::Prepare(bool)
{
    view = LoadTemplate<RecycleView>("recycle/Recycle", Object());
    view->header->ShowPurse({{ItemContainerType::RecyclePoint, 0, 1}});
    view->Open(Argument().recycleType);
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    co_return;
}

Task<> RecycleScene::Leave()
{
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback(view && view->HasRecycled());
    co_return;
}

}
